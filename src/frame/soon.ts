// What most screens behind the home screen are made of: made ready while the user looks at that one,
// so that no tap waits for it.
import 'virtual:screens'
import '@/common/choosing/ChoiceSheet.vue'
import '@/common/choosing/DaySheet.vue'
import '@/common/choosing/FormRow.vue'
import '@/common/choosing/InputRow.vue'
import '@/common/choosing/TextSheet.vue'
import '@/common/recording/MediaField.vue'
import '@/common/recording/SpokenText.vue'
