// What the screens behind the home screen are made of: fetched while the user looks at that one,
// so that a tap finds it on the phone.
import 'virtual:screens'
import '@/common/ChoiceSheet.vue'
import '@/common/DaySheet.vue'
import '@/common/FormRow.vue'
import '@/common/InputRow.vue'
import '@/common/MediaField.vue'
import '@/common/SpokenText.vue'
import '@/common/TextSheet.vue'
