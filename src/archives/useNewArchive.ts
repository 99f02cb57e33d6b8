// Adding a record to the archives: which kind it is, and whether the user may.
import { useNeeded } from '@/common/asking/useNeeded'
import { choose } from '@/common/choosing/sheets'
import { notice } from '@/common/showing/notices'
import { kindAs } from '@/common/words/kinds'
import type { ArchiveIn } from './kinds'
import { openEditor } from './open'
import { mayEdit } from './rights'

export function useNewArchive(kinds: () => ArchiveIn<'form'>[]) {
  const right = useNeeded(mayEdit)

  return {
    /** Asks for the right, so that nobody waits for it after the choice. */
    prepare: () => void right.load(),

    async add({ ofDistrict }: { ofDistrict: boolean }) {
      const choices = kinds().map((kind) => kindAs(kind, 'label'))
      const choice = await choose({ title: '新增档案', choices })
      const kind = kinds().find((one) => kindAs(one, 'label') === choice?.id)
      if (!kind) return
      // What belongs to a community is recorded there, not by the district.
      const elsewhere = ofDistrict && kind !== 'zdqy' && kind !== 'wf'
      const allowed = !elsewhere && (await right.atTap())
      if (allowed) return openEditor(kind)
      void notice(allowed === false ? '没有编辑权限' : '网络异常!')
      // The next tap may know.
      if (allowed === undefined) void right.load()
    },
  }
}
