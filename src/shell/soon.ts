// What most screens behind the home screen are made of: made ready while the user looks at that one,
// so that no tap waits for it.
import 'virtual:screens'
import '@/common/ChoiceSheet.vue'
import '@/common/DaySheet.vue'
import '@/common/FormRow.vue'
import '@/common/InputRow.vue'
import '@/common/MediaField.vue'
import '@/common/SpokenText.vue'
import '@/common/TextSheet.vue'
