// Hazards that one unit hands over to another: sent, received, refused, taken back.
import type { TransferCounts } from '../../src/hazards/replies'
import type { TransferDetail } from '../../src/hazards/useTransfer'
import type { TransferRow } from '../../src/hazards/transfers'
import { ok, ok0, paged, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { report } from '../world/edits'
import { hazardCategories, noweInfo, tickedIn } from '../world/hazards'
import type { Hazard, Transfer } from '../world/inspections'
import type { Person } from '../world/people'
import { kindAs } from '../../src/common/words/kinds'
import { mayEdit, oversees } from '../world/rights'
import { announce, handOver, isReceiver, mayReceive, takeBack, wentOn } from '../world/transfers'

/**
 * Relies on hazards outliving their transfers. If one were removed while a transfer still names
 * it, the callers would fail on undefined, and the same goes for the inspection of a hazard below.
 */
const hazardIn = ({ hazards }: World, { hazard }: Transfer) =>
  hazards.find(({ id }) => id === hazard)!
const inspectionOf = ({ inspections }: World, { inspection }: Hazard) =>
  inspections.find(({ id }) => id === inspection)!

/**
 * Throws the refusal, so callers can use the result without a check. A request without an id is
 * refused in the same way.
 */
function transferIn({ world, number }: Call) {
  const found = world.transfers.find(({ id }) => id === number('patrolCirculationRecordId'))
  if (!found) throw refuse('移交记录不存在')
  return found
}

// --- Lists ---

const sentBy = ({ transfers }: World, { id }: Person) =>
  transfers.filter(({ from }) => from.user === id)
/** What was taken back or refused is nothing that somebody has received. */
const receivedBy = ({ transfers }: World, person: Person) =>
  transfers.filter(
    (one) => isReceiver(person, one) && one.state !== 'recalled' && one.state !== 'refused',
  )

/** `recalled` 2, `refused` 3, as the lists know them. */
const states: Record<Transfer['state'], number> = {
  waiting: 0,
  received: 1,
  recalled: 2,
  refused: 3,
}

/** One page of transfers, each with whom it went to or came from. */
function listed({ world, number }: Call, found: Transfer[], side: 'from' | 'to') {
  // Sorted on a copy, newest first. Transfers sent at the same moment, such as several from one
  // order, fall back to the higher id, which keeps the pages stable. It has to happen before
  // paging, or each page would be sorted only within itself.
  const newest = [...found].sort((a, b) => b.sent.localeCompare(a.sent) || b.id - a.id)
  const [rows, total] = paged(newest, number('pageNum'), number('pageSize'))
  return ok0<TransferRow[]>(
    rows.map((one): TransferRow => {
      // The kind and name shown belong to the inspection that found the hazard, so each row goes
      // from transfer to hazard to inspection.
      const hazard = hazardIn(world, one)
      const { kind, name } = inspectionOf(world, hazard)
      // The list of sent ones shows the receiver, the list of received ones the sender. A transfer
      // to a whole unit has no user and shows an empty name.
      const { unit, user } = one[side]
      return {
        patrolCirculationRecordId: one.id,
        noweInfoId: hazard.id,
        archivesType: kindAs(kind, 'label') ?? '其他',
        checkObjectName: name,
        username: user ? world.nameOf(user) : '',
        dwName: world.unit(unit)?.jc,
        addtime: one.sent,
        limietTime: one.deadline,
        handel: states[one.state],
        recall: !hazard.rectified,
      }
    }),
    total,
  )
}

// --- Handing over ---

interface Order {
  /**
   * Ids arrive as numbers or as text, and the user may be empty or null when the whole unit is
   * meant.
   */
  receiveList: { receiveDwId: number | string; receiveUserId?: number | string | null }[]
}

/** Who sends which hazard to whom, and by when it has to be settled. */
function orderIn(call: Call) {
  // Shared by both ways of sending. The sender is whoever operatorId names, so existence and edit
  // right are checked here. Every failure is thrown, so callers get either a complete order or
  // none.
  const { world, number, text, json } = call
  const sender = world.people.find(({ id }) => id === number('operatorId'))
  if (!sender) throw refuse('用户不存在，请重新登录')
  if (!mayEdit(sender)) throw refuse('没有编辑权限')
  const { receiveList } = json<Order>()
  // Anything but an array counts as an empty list and is refused below. A receiver of '119' with
  // an empty user becomes unit 119 and no user, because Number('') is 0 and falls back to
  // undefined.
  const to = (Array.isArray(receiveList) ? receiveList : []).map((one) => ({
    unit: Number(one.receiveDwId),
    user: Number(one.receiveUserId) || undefined,
  }))
  if (!to.length) throw refuse('请选择接收单位')
  // One invalid receiver refuses the whole order, so it is never sent to just some of the units.
  if (!to.every((receiver) => mayReceive(world, receiver))) throw refuse('接收单位或人员无效')
  // Single digits standing alone are padded, so 2027-3-5 becomes 2027-03-05 while the year stays
  // as it is. What gets stored therefore has one form, whichever way it was sent.
  const deadline = text('limitTime')
  if (!/^\d{4}-\d{1,2}-\d{1,2}$/.test(deadline)) throw refuse('请选择截止日期')
  // One that was stored before comes back as 2024-3-5.
  return { sender, to, deadline: deadline.replace(/\b\d\b/g, '0$&') }
}

/** The hazard of a transfer that somebody may take back: one of the own unit, with whoever got it. */
function recallable({ world }: Call, transfer: Transfer, person: Person) {
  // Throws unless the transfer can be undone, and hands back the hazard for a caller that sends it
  // on. Waiting and received transfers both qualify; the sender may do it, and so may whoever
  // oversees the sending unit.
  const hazard = hazardIn(world, transfer)
  const { from, state } = transfer
  if (from.user !== person.id && !oversees(world, person, from.unit))
    throw refuse('只能撤回本单位的移交')
  if (hazard.rectified) throw refuse('该隐患已整改')
  if (state === 'recalled') throw refuse('该移交已撤回')
  if (state === 'refused') throw refuse('对方已拒绝接收')
  // A hazard that the receiver has passed on must come back to them first: with 111 to 119 to 21,
  // the second transfer has to be undone before the first.
  if (wentOn(world, transfer)) throw refuse('对方已再次移交')
  return hazard
}

/**
 * Both answers run through the same checks, but only receiving moves the hazard. Refusing leaves
 * that to takeBack.
 */
function answerTransfer(call: Call, state: 'received' | 'refused') {
  const { world, editor } = call
  const transfer = transferIn(call)
  if (!isReceiver(editor, transfer)) throw refuse('该隐患不是移交给您的')
  // One edition takes note as often as it is asked.
  if (transfer.state === 'received' && state === 'received') return
  // Past this point the transfer is still open. Refusing after receiving, or answering one that
  // was recalled, stops here; a repeated receipt has already returned above.
  if (transfer.state !== 'waiting') throw refuse('该移交已处理或已撤回')
  // Passes the state along, so that the transfer ends as refused and not as recalled.
  if (state === 'refused') return takeBack(world, transfer, state)
  transfer.state = state
  const hazard = hazardIn(world, transfer)
  const { to, deadline } = transfer
  // Only now does the hazard change its unit, and it takes on the deadline of the transfer. Until
  // then it still counts as the sender's, which is why it can be offered to several units.
  report(world, hazard, (one) => Object.assign(one, { unit: to.unit, deadline }))
  announce(world, hazard)
}

export default {
  /** How many hazards each person has handed over and received. */
  'circulation/statistics'({ world, user }) {
    // Covers the people of all units within that of the user, and drops those who have neither
    // sent nor received anything. Recalled and refused transfers still count as sent, but not as
    // received.
    const near = world.within(user.unit)
    const rows = world.people
      .filter(({ unit }) => near.has(unit))
      .map((person) => ({
        dwName: world.unitOf(person).jc,
        userName: person.name,
        transferNum: sentBy(world, person).length,
        receiveNum: receivedBy(world, person).length,
        userId: person.id,
      }))
    return ok0<TransferCounts[]>(
      rows.filter(({ transferNum, receiveNum }) => transferNum || receiveNum),
    )
  },

  'circulation/transferList': (call) => listed(call, sentBy(call.world, call.user), 'to'),
  'circulation/receiveList': (call) => listed(call, receivedBy(call.world, call.user), 'from'),

  /** One hazard as its transfer shows it, to the sender and to the receiver. */
  'circulation/dangerDetail'(call) {
    const { world, number } = call
    const transfer = transferIn(call)
    const { id, to, deadline, state } = transfer
    const hazard = hazardIn(world, transfer)
    // Both ids have to belong together, so a transfer cannot be opened with the id of another
    // hazard. The answer is the same as for a transfer that does not exist.
    if (hazard.id !== number('noweInfoId')) return refuse('移交记录不存在')
    const inspection = inspectionOf(world, hazard)
    const inspector = world.people.find((person) => person.id === inspection.user)!
    const community = world.unitOf(inspector)
    // The parent is shown as the street only if the inspector's unit has a lev above 1; otherwise
    // the field stays empty.
    const street = world.unit(community.parent)
    const item = inspection.items.find((one) => one.id === hazard.item)
    const category = hazardCategories.find(({ code }) => code === hazard.category)
    // Status goes no higher than 2 here, so a refused transfer, 3 in the lists, looks the same as
    // a recalled one. The text of the finding prefers what was ticked and falls back to the name
    // of the check item.
    return ok0<TransferDetail>({
      patrolTroubleshoot: {
        unitsName: inspection.name,
        address: inspection.address,
        streetName: community.lev > 1 ? street?.jc : '',
        communityName: community.jc,
        person: inspector.name,
        participantNumber: inspection.headCount,
        addtime: inspection.finished,
      },
      dangerCategory: category ?? null,
      dangerCategoryName: category?.value ?? '',
      patrolTroubleshootInfo: {
        selectOptionContent: tickedIn(inspection, hazard) || (item?.name ?? ''),
      },
      noweInfo: noweInfo(world, hazard),
      userInfo: {
        mc: world.unit(to.unit)?.jc,
        id: to.unit,
        username: to.user ? world.nameOf(to.user) : '',
        userid: to.user ?? '',
      },
      patrolCirculationRecord: { id, limietTime: deadline },
      status: Math.min(states[state], 2),
    })
  },

  'POST json circulation/transfer'(call) {
    const { world, number } = call
    // Read first, so a faulty order is refused before the hazard is even looked up.
    const { sender, to, deadline } = orderIn(call)
    const hazard = world.hazards.find(({ id }) => id === number('noweInfoId'))
    if (!hazard) return refuse('隐患不存在或已删除')
    if (hazard.rectified) return refuse('该隐患已整改')
    // Until somebody has taken it, it can be sent to others too.
    if (!oversees(world, sender, hazard.unit)) return refuse('该隐患已移交，不能操作')
    // Sent in the name of the unit that has the hazard, which need not be the sender's own:
    // somebody who oversees that unit may send it too.
    const from = { unit: hazard.unit, user: sender.id }
    handOver(world, hazard, { from, to, deadline })
    return ok0()
  },

  'POST circulation/recall'(call) {
    const transfer = transferIn(call)
    // Called for its refusals alone; if it returns, the transfer may be undone.
    recallable(call, transfer, call.editor)
    takeBack(call.world, transfer)
    return ok0()
  },

  'POST json circulation/recallAndTransfer'(call) {
    const { world } = call
    // All three lookups throw before anything is changed, so a refused request leaves the old
    // transfer standing.
    const { sender, to, deadline } = orderIn(call)
    const transfer = transferIn(call)
    const hazard = recallable(call, transfer, sender)
    // The unit comes from the old transfer, because the hazard itself may already carry that of
    // the receiver.
    const from = { unit: transfer.from.unit, user: sender.id }
    // The new transfers are made before the old one is undone. The other way round, the hazard
    // could have no open transfer for a moment and be treated as back with its sender.
    handOver(world, hazard, { from, to, deadline })
    takeBack(world, transfer)
    return ok0()
  },

  'POST circulation/receive'(call) {
    // A refusal is thrown, so success is reported only for a transfer that is received, now or
    // earlier.
    answerTransfer(call, 'received')
    return ok0()
  },

  /** Succeeds with 200, unlike its neighbours. */
  'circulation/refuseYh'(call) {
    answerTransfer(call, 'refused')
    return ok()
  },
} satisfies Operations
