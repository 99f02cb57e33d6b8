// The record of one step of a request: written once, and changed later.
import { shallowRef } from 'vue'
import { ask, at } from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
import { backTo } from '@/common/moving/navigation'
import { uploadTargets } from '@/common/recording/uploads'
import { useFindingForm } from '@/common/recording/useFindingForm'
import { notice } from '@/common/showing/notices'
import { beginStep, faultsOfEmergency, writeStep, type EmergencyForm } from './emergencyForm'
import { hasRecord, type StepRecord } from './emergencyUse'
import { emergencyStep } from './keys'

export function useStepForm({ changes }: { changes: boolean }) {
  const step = emergencyStep.id.get()
  /** What was begun comes back only where it can be sent: it is no part of what others have recorded. */
  const sort = !changes ? 'step' : emergencyStep.canEdit.get() === 'true' ? 'change' : 'record'
  const record = shallowRef<StepRecord>()
  let type: 1 | 2 = 1

  const finding = useFindingForm<EmergencyForm, StepRecord>({
    record: step === undefined ? undefined : `emergency ${sort} ${step}`,
    target: uploadTargets.emergency(),
    exists: changes,
    async load() {
      const reply = await ask<StepRecord | null>(at`/emergencyUse/getRecord/${step}`, {
        ok: 'any',
        wait: false,
      })
      if (!reply) return
      if (reply.code !== 0) {
        void notice(reply.msg || '查询失败')
        return 'refused'
      }
      record.value = reply.rows ?? undefined
      return reply.rows ?? null
    },
    // A step that is open has no recording yet, whatever the backend says.
    begin: (stored) => beginStep(stored && !changes ? { ...stored, voice: null } : stored),
    faults: (form) => faultsOfEmergency(form, form.text || (changes ? form.spoken : '')),
    // What is changed takes the place of what there was.
    arrived: async (sent) =>
      changes ? 'replaced' : hasRecord(step!, writeStep(sent, step!, type)),
    as: () => String(type),
    send(form) {
      const written = writeStep(form, step!, type)
      const path = changes
        ? '/emergencyUse/editEmergencyUseRecord'
        : '/emergencyUse/addEmergencyUseRecord'
      return submit(path, {
        form: { params: JSON.stringify(written) },
        files: { file: form.voice.file },
        ok: 0,
        broken: '网络异常',
      })
    },
    sent() {
      void notice('上传成功')
      backTo('/jjdy_sqzt')
    },
  })

  return {
    finding,
    record,
    /** 1 goes on with the next step, 2 ends the request. */
    save(how: 1 | 2 = 1) {
      type = how
      return finding.save()
    },
  }
}
