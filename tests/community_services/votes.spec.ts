// Owners' votes: counted, listed, announced, and what is photographed and signed at the owners' doors.
import { ballotsOf } from '../../district/community_services/ballots'
import type { District } from '../../district/server'
import { watchHandover } from '../../src/common/moving/watchHandover'
import { dateFormat } from '../../src/common/words/dates'
import { openConfirmation, openMissingPapers } from '../../src/community_services/open'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/** The vote that goes on in 云栖苑. */
const voteOf = ({ world }: District) => world.votes.find(({ id }) => id === 11110001)!

/** Goes where no tile leads. */
async function follow(phone: Phone, way: () => unknown) {
  // The route goes to phone.open as its address, and whatever else the handover holds goes along
  // as one object. A further store therefore needs no change here.
  const { route, ...stores } = await watchHandover(way)
  await phone.open(route, stores)
}

test('from the counts of the units down to the owners who disagreed', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const list = '/vote/selectVoteList'
  await phone.signIn('street worker')
  await phone.open('/tpgl_tj')
  // The period on display is tapped by its text, which is the month of the run, so it is computed
  // and not written down.
  await phone.tap(dateFormat(new Date(), 'yyyy.MM'))
  await phone.choose('年')
  await phone.sees('桥头社区')
  await page.getByRole('button', { name: /^桥头社区 投票次数/ }).tap()
  await phone.tap(/云栖苑物业服务企业选聘表决/)
  await phone.sees('统计结果公示')
  const vote = voteOf(district)
  // An owner has voted once the ballot holds at least one choice. Ballots with an empty list don't
  // count among the papers that came back.
  const voted = ballotsOf(district.world, vote).filter(({ choices }) => choices.length)
  await phone.sees(`收回表决票${voted.length}张`)

  // The first choice answers the first question, and 2 stands for 不同意: the same number is expected
  // as checkType below. The blank after the count in the pattern matters, since without it 3 would
  // also match 31.
  const against = voted.filter(({ choices }) => choices[0] === 2)
  await phone.tap(new RegExp(`^不同意情况 业主人数 ${against.length} `))
  await phone.sees('投票结果明细')
  // Looks at the latest request at the moment of the call, so the same function serves before and
  // after the filter is set.
  const answers = () => district.sent('/vote/selectVoteInfos').at(-1)!.query
  const question = `${vote.questions[0]!.id}`
  expect(answers()).toMatchObject({ candidateId: question, checkType: '2', property: '' })
  // An owner who answered 1 isn't in the list as it was opened, which is limited to checkType 2.
  // Choosing 不同意 in the filter takes that condition away again: checkType is then empty, and this
  // owner can be found.
  const [first] = voted.filter(({ choices }) => choices[0] === 1)
  await phone.tap('筛选')
  await phone.choose('不同意')
  await phone.type('姓名', first!.flat.name)
  await phone.type('楼层', `${first!.flat.floor}`)
  await phone.choose('确定')
  await phone.sees(`${first!.flat.name}(${first!.flat.phone})`)
  expect(answers()).toMatchObject({ candidateId: question, checkType: '', page: '1' })

  await phone.back()
  await phone.sees('统计结果公示')
  await phone.back()
  await phone.sees('[表决事项]云栖苑物业服务企业选聘表决')
  // Two steps back have shown the list again without a second request for it.
  expect(district.sent(list)).toHaveLength(1)
  await phone.back()
  await page.getByRole('button', { name: /^河湾社区 投票次数/ }).tap()
  // The request is waited for before it is read; otherwise the entry at index 1 could still be
  // undefined. It asks from page 1 for the other unit, and with an empty month, because the year
  // was chosen above.
  await expect.poll(() => district.sent(list).length).toBe(2)
  expect(district.sent(list)[1]!.query).toMatchObject({ dwId: '112', moth: '', page: '1' })
  await phone.doesNotSee(/云栖苑/)
})

test('the photos of a vote paper outlive a refused save, and all of them arrive', async ({
  phone,
  district,
}) => {
  const vote = voteOf(district)
  // Picks a ballot whose list of papers exists and is empty. One without such a list gives
  // undefined here and is left out.
  const [owner] = ballotsOf(district.world, vote).filter(({ papers }) => papers?.length === 0)
  const save = '/vote/waitUpload'
  await phone.signIn('grid worker')
  await follow(phone, () => openMissingPapers(vote.id))
  await phone.tap(owner!.flat.name)
  await phone.sees(owner!.flat.number)
  await phone.tap('确定')
  await phone.sees('请上传图片')
  await phone.choose('确定')

  await phone.pick('相机', 'switchboard.jpg')
  await phone.settles()
  // Held only after the first photo has settled. So one photo is through and the other still on
  // its way when 确定 is tapped, and the save has to wait for the second.
  const arrive = district.hold('/partroInspection/uploadImg')
  await phone.pick('相机', 'shop.jpg')
  district.reply(save, { code: 500, msg: '投票已结束' }, 1)
  await phone.tap('确定')
  await phone.sees('正在上传...')
  expect(district.sent(save)).toEqual([])
  arrive()
  await phone.notice('投票已结束')

  await phone.reload()
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('确定')
  await phone.notice('保存成功')
  await expect(phone.page).toHaveURL(/#\/tp_list$/)
  await phone.doesNotSee(owner!.flat.name)
  expect(owner!.papers).toHaveLength(2)
  // Entry 0 is the save that was refused, entry 1 the one after the reload. It must name both
  // photos in the order in which the ballot keeps them, joined by semicolons.
  expect(district.sent(save)[1]!.query.imgUrls).toBe(owner!.papers!.join(';'))
})

test('a paper that is saved late says nothing over that of the next owner', async ({
  phone,
  district,
}) => {
  const vote = voteOf(district)
  const [one, next] = ballotsOf(district.world, vote).filter(({ papers }) => papers?.length === 0)
  await phone.signIn('grid worker')
  await follow(phone, () => openMissingPapers(vote.id))
  await phone.tap(one!.flat.name)
  await phone.pick('相机', 'shop.jpg')
  await phone.settles()
  // The upload has settled before, so it is the save that is held up while the next owner's paper
  // is opened.
  const answer = district.hold('/vote/waitUpload')
  await phone.tap('确定')
  await phone.waits()
  await phone.back()
  await phone.tap(next!.flat.name)
  await phone.sees(next!.flat.number)
  answer()
  // The late answer gets its time to do harm. Without this pause the absence of the notice would
  // prove nothing.
  await phone.settles()
  await phone.doesNotSee('保存成功')
  await phone.sees(next!.flat.number)
  expect(one!.papers).toHaveLength(1)
})

test('an owner confirms a vote with a photo and a signature, each under the own number', async ({
  phone,
  district,
}) => {
  const vote = voteOf(district)
  // Taken by its place, so the vote needs at least four ballots in the world of the district.
  const owner = ballotsOf(district.world, vote)[3]!
  const save = '/vote/saveVoteSignature'
  await phone.signIn('grid worker')
  for (const screen of ['/tpgl_tj', '/tp_list']) await phone.open(screen)
  // A function, because the same way is gone twice: before the cellar and after it.
  const confirm = () => openConfirmation(vote.id, owner.id)
  await follow(phone, confirm)
  await phone.tap('开始采集')
  await phone.notice('请先拍摄业主照片')
  // In a cellar; the photo waits, also for whoever goes up and comes back. It may be stored: nobody can tell.
  await phone.offline()
  await phone.pick('拍摄业主照片', 'shop.jpg')
  await phone.sees('重新上传')
  await phone.back()
  await phone.online()
  await follow(phone, confirm)
  await phone.tap('重新上传')
  await phone.settles()
  await phone.tap('开始采集')
  await phone.sees('采集成功')
  await phone.choose('确定')
  await phone.sees('业主签名')
  await phone.back()
  await phone.tap('开始采集')
  await phone.choose('确定')

  await phone.draw('10,40 30,45 60,40 90,45')
  district.reply(save, { code: 500, msg: '投票已结束' }, 1)
  await phone.tap('确定')
  await phone.notice('保存签名失败:投票已结束')
  // Set after the refusal was shown, so that it catches the second attempt. Going back while that
  // one is under way brings up the question, and the answer then closes it and leads on to the
  // index.
  const arrive = district.hold(save)
  await phone.tap('确定')
  await phone.back()
  await phone.sees('签名还没有保存')
  arrive()
  await phone.notice('上传签名成功！')
  await phone.doesNotSee('签名还没有保存')
  await expect(phone.page).toHaveURL(/#\/index$/)
  const fields = { votePlotOwnerDetailRelationId: `${owner.id}`, voteCheckBaseId: `${vote.id}` }
  // Type 1 is the photo, type 2 the signature. The signature went out twice, once refused and once
  // saved; the photo is there once, as the attempt in the cellar didn't reach the district.
  expect(district.sent(save).map(({ form }) => form)).toEqual(
    ['1', '2', '2'].map((type) => ({ ...fields, type })),
  )
  expect(district.sent(save).at(-1)!.files).toMatchObject([
    { field: 'file', name: 'jpeg', type: 'image/jpeg' },
  ])
  // Arrays must agree in length here, so the refused signature has left nothing behind with the
  // owner.
  expect(owner).toMatchObject({ photos: [/jpeg$/], signatures: [/jpeg$/] })
})

test('the photos of a batch of votes settle an item of the work list', async ({
  phone,
  district,
}) => {
  const { workItems, person, votes } = district.world
  const item = workItems.find(
    ({ user, type }) => type === 8 && user === person('community leader').id,
  )!
  // Empties the array in place and puts the one item into it. The district reads the same array; a
  // new one under this local name would change nothing there.
  workItems.splice(0, Infinity, item)
  await phone.signIn('community leader')
  await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
  await phone.open('/index')
  await phone.readsWork()
  await phone.tap(item.content)
  await phone.sees('线下投票批量导入')
  await phone.sees(person('community leader').name)
  await phone.tap('添加图片')
  await phone.pick('从手机相册选择', ['shop.jpg', 'switchboard.jpg'])
  // Two quick taps, which must end in a single batchUpload.
  await phone.page.getByRole('button', { name: '确认' }).dblclick()
  await expect(phone.page.getByLabel('已完成')).toBeVisible()
  expect(district.sent('/vote/batchUpload')).toHaveLength(1)
  expect(votes.find(({ id }) => id === item.about)!.attachments).toHaveLength(2)

  // Opened once more, the settled item shows its outcome and no longer offers 确认.
  await phone.tap(item.content)
  await phone.sees('附件已上传')
  await expect(phone.page.getByRole('button', { name: '确认' })).toHaveCount(0)
})
