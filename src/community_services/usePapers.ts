// Photos of papers, taken on a screen of its own for the form of a room.
import { ref } from 'vue'
import { useDraft } from '@/common/asking/useDraft'
import { back } from '@/common/moving/navigation'
import { useLeaveQuestion } from '@/common/moving/useLeaveQuestion'
import { handUploadsBack } from '@/common/recording/uploads'
import { pathsOf, photosAt } from './households'

/** `before` are the photos that each place has already. */
export function usePapers(before: string[][]) {
  const papers = ref(before.map(photosAt))
  const read = () => papers.value.map(pathsOf)
  const begun = JSON.stringify(read())
  const kept = ref(false)

  // The camera may have ended the page.
  const draft = useDraft(read).take()
  if (draft) papers.value = draft.map(photosAt)

  useLeaveQuestion({
    asks: () => !kept.value && JSON.stringify(read()) !== begun,
    leave: () => back(),
  })

  return {
    papers,
    /** The form has them now. */
    leave() {
      kept.value = true
      handUploadsBack()
      back()
    },
  }
}
