// Pictures of the patrols that follow a route.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

/** The address alone names no route, and says so first. */
async function openEditor(phone: Phone) {
  // The message has to be gone before the editor opens, or it could still lie over the picture.
  await phone.doesNotSee('巡查线路不存在')
  await phone.open('/dwxc_2_Pointcreation?id=')
  // The first tap turns the list of routes to editing; only then does each route have a button of
  // its own, named with the route, as in the next line.
  await phone.tap('编辑')
  await phone.tap('编辑 日常巡查线')
  await phone.settles()
}

/** Begins today's patrol on the route of every day, as the user does; one picture does it for all. */
async function beginPatrol(phone: Phone) {
  // May be called by several pictures in any order. The first finds the button to begin, the later
  // ones find the patrol already on its way, and both end at 下一点位.
  await phone.open('/dwxc_4_maplist')
  await phone.page.getByRole('button', { name: /^日常巡查线/ }).tap()
  const begin = phone.page.getByRole('button', { name: '开始巡查' })
  // Waits for whichever of the two appears. first() is needed because a locator that matches both
  // would be refused.
  await begin.or(phone.page.getByText('下一点位')).first().waitFor()
  // isVisible does not wait, so it is of use only after the line above; asked earlier, it could
  // say no simply because the screen was still loading.
  if (await begin.isVisible()) await phone.tap('开始巡查')
  await phone.sees('下一点位')
}

export default [
  { path: '/dwxc_1_calendar', query: '?id=', saved: { dwxc_1_time: '2026/12' } },
  {
    path: '/dwxc_1_calendar',
    title: 'query',
    query: '?id=',
    after: (phone) => phone.tap('搜索'),
  },
  { path: '/dwxc_jd', as: 'street worker' },
  { path: '/dwxc_2_linelist', query: '?id=', saved: { dwxc_2_linelist_params: { userId: '501' } } },
  { path: '/dwxc_4_maplist' },
  {
    path: '/dwxc_4_maplist',
    title: 'staff',
    // Who leads may walk every route on every day.
    as: 'community leader',
    // The role matters here: this route is not the one of every day, and the button of a route
    // that cannot be walked would not serve.
    after: (phone) => phone.page.getByRole('button', { name: /^夜间巡查线/ }).tap(),
  },
  {
    path: '/dwxc_2_linelist',
    title: 'replay',
    query: '?id=',
    saved: { dwxc_2_linelist_params: { userId: '501' } },
    // Only a patrol that has ended has a whole track to replay, so the row is chosen by that word.
    async after(phone) {
      await phone.page
        .getByRole('button', { name: /已结束/ })
        .first()
        .tap()
      await phone.sees('工作人员')
      // Moves the replay to a fixed position on the track, which makes the picture the same each
      // time.
      await phone.page.getByLabel('轨迹位置').fill('15')
    },
  },
  { path: '/dwxc_2_Pointcreation', query: '?id=' },
  {
    path: '/dwxc_2_Pointcreation',
    title: 'changing',
    query: '?id=',
    after: (phone) => phone.tap('编辑'),
  },
  {
    path: '/dwxc_3_Pointline',
    async after(phone) {
      // As in openEditor, the message about the missing route must go first; then the route is
      // chosen from the list.
      await phone.doesNotSee('巡查线路不存在')
      await phone.open('/dwxc_2_Pointcreation?id=')
      await phone.tap('日常巡查线')
    },
  },
  {
    path: '/dwxc_6',
    async after(phone) {
      // Sets three points on a slanting line. The second lies at 106.6308 east and about 29.72027
      // north, the third at 106.6316 and about 29.72053.
      for (const east of [0, 0.0008, 0.0016]) {
        await phone.walkTo(106.63 + east, 29.72 + east / 3)
        // The screen learns of a new position with some delay. Without the pause 创建 could set the
        // point at the place before.
        await phone.page.waitForTimeout(1500)
        await phone.tap('创建')
      }
    },
  },
  {
    path: '/dwxc_6',
    title: 'schedule',
    async after(phone) {
      // The form lies below the map, so the field is brought into view before the schedule is
      // opened further down.
      await phone.page.getByLabel('名称').scrollIntoViewIfNeeded()
      await phone.tap('确定')
      await phone.tap('周一')
      await phone.page.getByText('结束时间').scrollIntoViewIfNeeded()
    },
  },
  {
    path: '/dwxc_6',
    title: 'time',
    // The button's text goes on after these words, perhaps with the time chosen, so only its
    // beginning is matched.
    after: (phone) => phone.tap(/^开始时间起/),
  },
  { path: '/dwxc_6_xg', after: openEditor },
  {
    path: '/dwxc_6_xg',
    title: 'point',
    async after(phone) {
      await openEditor(phone)
      // Counted from 0, so the third point of the route is opened.
      await phone.page.getByRole('listitem').nth(2).tap()
    },
  },
  {
    path: '/dwxc_6_xg',
    title: 'settings',
    async after(phone) {
      await openEditor(phone)
      // The settings belong to a route, so they can be opened only after the editor has loaded
      // one.
      await phone.tap('修改设置')
    },
  },
  { path: '/ditu' },
  {
    path: '/dwxc_5_inspectionpoint',
    async after(phone) {
      await beginPatrol(phone)
      // Leaves a written note and a photo in one record. The input is switched back to speech
      // after sending, and from there the camera is reached.
      await phone.tap('文字输入')
      await phone.type('记录', '消防通道被三轮车占用，已请车主移走。')
      await phone.tap('发送')
      await phone.tap('语音输入')
      await phone.tap('拍照')
      await phone.pick('从手机相册选择', 'switchboard.jpg')
      // The photo appears in the record only after it has been taken in, so its button is the sign
      // that the picture is complete.
      await phone.page.getByRole('button', { name: '图片1' }).waitFor()
    },
  },
  {
    path: '/dwxc_5_inspectionpoint',
    title: 'without a network',
    async after(phone) {
      await beginPatrol(phone)
      // The beginning of the patrol has to reach the server while there still is a network; only
      // what follows should remain on the phone.
      await phone.settles()
      await phone.offline()
      // Walking on without a network shows that arrival is noticed by the phone itself: the count
      // goes to 2 of 6 points.
      await phone.walkTo(106.629543, 29.720365)
      await phone.sees('已到达 2/6')
      await phone.tap('文字输入')
      await phone.type('记录', '消防通道被三轮车占用，已请车主移走。')
      await phone.tap('发送')
      // The note is kept and marked as not uploaded, which is the state this picture is about.
      await phone.page.getByText('未上传').waitFor()
    },
  },
  {
    path: '/dwxc_5_inspectionpoint',
    title: 'staff',
    async after(phone) {
      // The choice of staff is part of a running patrol, so one has to be begun or taken up first.
      await beginPatrol(phone)
      await phone.tap('选择工作人员')
    },
  },
] satisfies Picture[]
