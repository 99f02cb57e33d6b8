// Receipts: what a unit answers to a notice.
import type { NewReceipt, ReceiptState } from '../../src/tasks/receipt'
import { ok, refuse, type Operations } from '../http/operations'
import type { Assignment } from '../world/assignments'
import { stamp } from '../world/clock'
import { unitIn } from '../world/rights'
import { mayAnswer, taskFor } from '../world/taskWork'
import { keepFile } from '../world/uploads'

/** The number of that part of a task which a first receipt answers; a changed one names none. */
const specificTask = ({ id }: Assignment) => id * 10 + 1

export default {
  'POST form meetingReturnReceipt/uploadImg': (call) => ok<string>(keepFile(call, 'image')),
  'POST form meetingReturnReceipt/uploadMV': (call) => ok<string>(keepFile(call, 'video')),

  /** The receipt of a unit, `dwid` or the user's own; code 300 where there is none. */
  'taskAssign/queryTaskAssignById'(call) {
    const { world, user, number } = call
    // `number('id')` names the task, and the unit below picks whose receipt of it is read.
    const task = taskFor(world, user, number('id'))
    const unit = unitIn(call, 'dwid')?.id ?? user.unit
    // Receipts are appended by the insert below, so the last one of the unit is its newest.
    const receipt = task.receipts.findLast((one) => one.unit === unit)
    // Without a receipt, whoever may answer the task gets an empty form; anybody else gets the
    // code 300.
    if (!receipt && !mayAnswer(task, user)) return refuse('没有回执', 300)
    // A first receipt has to send this number back: for task 12 it is 12 * 10 + 1 = 121.
    if (!receipt) return ok<ReceiptState>({ ishz: 0, tsid: specificTask(task) })
    // Takes the type first, so that one mapper serves all three lists. Without a name the last
    // part of the path stands in, as `b.jpg` for `/a/b.jpg`.
    const file = (fileType: number) => (one: { path: string; name?: string }) => ({
      fileType,
      filePath: one.path,
      fileName: one.name ?? one.path.split('/').at(-1)!,
    })
    return ok<ReceiptState>({
      ishz: 0,
      hz: {
        returnReceiptContent: receipt.text,
        unitsName: world.unit(unit)!.jc,
        recepitName: world.nameOf(receipt.user),
        addtime: receipt.time,
      },
      mrrFiles: [
        ...receipt.photos.map(file(1)),
        ...receipt.videos.map(file(2)),
        ...receipt.files.map(file(3)),
      ],
    })
  },

  /** The last receipt of a unit is the one that is read. */
  'POST json meetingReturnReceipt/insert'({ world, json, number }) {
    const {
      recepitId,
      taskFiles = [],
      taskSpecificId,
      returnReceiptContent: text = '',
    } = json<NewReceipt>()
    const author = world.people.find(({ id }) => id === recepitId)
    if (!author) return refuse('用户不存在，请重新登录')
    const task = taskFor(world, author, number('taid'))
    if (!mayAnswer(task, author)) return refuse('该任务不需要回执')
    // Either text or files will do; a receipt with neither is refused.
    if (!text && !taskFiles.length) return refuse('请上传图片或填写回执内容')
    const before = task.receipts.findLast(({ unit }) => unit === author.unit)
    // A first receipt must name the task's number, as text or as a number. A changed one must send
    // null; a missing field is undefined and is refused.
    const belongs = before ? taskSpecificId === null : Number(taskSpecificId) === specificTask(task)
    if (!belongs) return refuse('具体任务不存在')
    // A path that is not among the kept files counts as a photo.
    const isVideo = (path: string) => !!world.files.get(path)?.type.startsWith('video')
    const files = taskFiles.map(({ filePath: path, remark = '' }) => ({
      id: world.newId(),
      path,
      remark,
    }))
    // Appends and leaves the earlier receipt in place. Its other files are carried over, since new
    // files are sorted into photos and videos alone and the reader looks at the last receipt.
    task.receipts.push({
      id: world.newId(),
      unit: author.unit,
      user: author.id,
      time: stamp(),
      text,
      photos: files.filter(({ path }) => !isVideo(path)),
      videos: files.filter(({ path }) => isVideo(path)),
      files: before?.files ?? [],
    })
    return ok()
  },
} satisfies Operations
