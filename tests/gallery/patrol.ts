// Pictures of the patrol: its ways in, its check lists, hazards, signatures and records.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'
import { answerItems, openRecord, shopPatrol, showEnd } from './steps'

/** Opens the object map from the patrol hub. */
async function openMap(phone: Phone) {
  // The map is entered through the hub, as a user does it. Each picture of the map starts here and
  // then goes its own way, so the map must have settled before this returns.
  await phone.open('/xcpc_type_list')
  await phone.tap('非固定点')
  await phone.settles()
}

/** 林夕, as a finger writes it. */
const name = [
  '8,34 30,32',
  '19,26 18,54',
  '18,36 8,50',
  '19,36 30,49',
  '32,33 52,31',
  '41,26 41,55',
  '41,36 33,50',
  '41,36 53,50',
  '74,26 66,40',
  '72,31 88,30 78,46 64,56',
  '74,36 80,41',
]

/** Opens the form for a hazard at the first check item of a patrol. */
async function findHazard(phone: Phone) {
  // A single 否 is enough: it is the answer that leads from the check item to the form. The wait
  // for the description field lets callers type and tap at once.
  await phone.open('/feiguding', { saved: shopPatrol })
  await answerItems(phone, ['否'])
  await phone.page.getByPlaceholder('请描述内容').waitFor()
}
/**
 * Fills the form but does not leave it. Callers decide what comes next: a picture as it stands,
 * the way back, or 下一步.
 */
async function recordHazard(phone: Phone) {
  await findHazard(phone)
  await phone.tap('添加图片或视频')
  // Two photos go in with one pick, so the form shows more than one.
  await phone.pick('从手机相册选择', ['stairwell_turned.jpg', 'shop.jpg'])
  await phone.type('请描述内容', '疏散通道堆放纸箱，宽度不足一米，已要求当天清理。')
  await phone.tap('疏散通道堆放杂物')
  // Callers may leave the form right after this, so what the taps and photos have set going must
  // come to rest first.
  await phone.settles()
}

/** Records hazards in the patrol of a shop, and opens their list. */
async function openHazards(phone: Phone) {
  // Hazards are sent straight to the server instead of through the form four times. Opening the
  // patrol first is still needed, because it gives the id that they are filed under.
  await phone.open('/feiguding', { saved: shopPatrol })
  // The id is read from storage in the next step, so the check list has to be there before.
  await phone.sees('已检查')
  await phone.page.evaluate(async () => {
    const id = localStorage.patrolTroubleshootId_FGD
    // The id of this kind of patrol is copied to the general key as well, since the list of
    // hazards is opened next without passing through the app's own steps.
    localStorage.patrolTroubleshootId = id
    const reply = await fetch(`PellorApp/Xx/selectCheckInFo?patrolTroubleshootId=${id}`)
    const items = (await reply.json()).rows.CheckInFo
    // Each hazard goes to the check item at the same place in the list, so the patrol must have at
    // least four items; with fewer, items[place] would be undefined and the step would fail.
    for (const [place, [title, photo]] of [
      ['疏散通道堆放纸箱，只剩半米宽', 'exit'],
      ['灭火器压力不足，指针在红区', 'extinguisher'],
      ['电线私拉乱接，插座无保护', 'switchboard'],
      ['气瓶离灶台不到一米', 'gas'],
    ].entries()) {
      // A fresh body for each hazard; append adds to what is there, so a shared one would carry
      // the fields of the hazards before.
      const body = new FormData()
      const item = items[place].id
      const fields = { title, patrolTroubleshoot: id, patrolTroubleshootInfoId: item }
      // The number of the place serves twice: the first hazard, at place 0, gets category 1 and
      // the photo /photos/exit-0.svg, the fourth gets category 4 and /photos/gas-3.svg.
      const more = { dangerCategory: place + 1, imgurl: `/photos/${photo}-${place}.svg` }
      for (const [name, value] of Object.entries({ ...fields, ...more })) body.append(name, value)
      // Waiting inside the loop sends one hazard after the other, which keeps their order the same
      // in every run.
      const sent = await fetch('PellorApp/partroInspection/uploadFiles', {
        method: 'POST',
        body,
      })
      // Reads the answer to its end, so that a request is over before the next one begins.
      await sent.text()
    }
  })
  await phone.open('/trouble_list')
  // Four hazards and none settled: this shows that all of them arrived, and callers can rely on
  // places 1 to 4.
  await phone.sees('已处置 0/4')
}

/** Settles the hazard at this place. */
async function settle(phone: Phone, place: number, way: string) {
  // The text is matched as a part, so 隐患点1 would also find 隐患点10. With the four hazards made
  // above, a place names one card.
  const card = phone.page.getByRole('listitem').filter({ hasText: `隐患点${place}` })
  await card.getByRole('button', { name: '隐患类型' }).tap()
  // Some ways ask for more, such as a receiver or a confirmation. That is left to the caller.
  await phone.tap(way)
}

/** Opens the form of a district leader for a shop. */
async function openLeader(phone: Phone) {
  // Has the server begin a patrol for the shop with id 20005 and hands back its id, without going
  // through the screens before the form.
  const inspection = await phone.page.evaluate(async () => {
    const query = `userId=${localStorage.userId}&type=2&id=20005&xiaoType=3`
    const path = `PellorApp/partroInspection/noPointPatrolSave?${query}`
    return (await (await fetch(path)).json()).rows.patrolTroubleshootId
  })
  // The address alone would change nothing.
  await phone.open('/yszcgl')
  // The new id stands after the spread, so it wins over one that shopPatrol may bring.
  await phone.open('/leader', { saved: { ...shopPatrol, patrolTroubleshootId_FGD: inspection } })
}

/** Opens one of the user's ordinary patrols, by its text. */
async function openFree(phone: Phone, text: string, route = '/ptlook') {
  // The function runs in the page and cannot see the variables around it, so the text is handed
  // over as an argument.
  const id = await phone.page.evaluate(async (text) => {
    const query = `userId=${localStorage.userId}&page=1&pageSize=99`
    const path = `PellorApp/SearchScreen/selectSearchScreenByUnitsId?${query}`
    const { rows } = await (await fetch(path)).json()
    // The first title that contains the text is taken. If there is none, find gives undefined and
    // reading its id throws, so a changed text shows up here and not as a wrong picture.
    return rows.list.find(({ title }: { title: string }) => title.includes(text)).id
  }, text)
  // The route can be changed because the same patrol is shown by several screens: the plain view,
  // the follow-up and the handling all take the id this way.
  await phone.open(`${route}?id=${id}&ids=14`)
}

/** Writes an ordinary patrol. */
async function writeFree(phone: Phone) {
  // Expects the screen for an ordinary patrol to be open already. The category comes first and is
  // chosen from the general to the particular, then the finding, the photos and the words.
  await phone.tap('类别')
  await phone.tap('用电用气')
  await phone.tap('燃气安全')
  await phone.tap('软管老化')
  await phone.tap('隐患')
  await phone.tap('添加图片或视频')
  await phone.pick('从手机相册选择', ['shop.jpg', 'switchboard.jpg'])
  await phone.type('请描述内容', '燃气软管已超过使用年限，接头处有裂纹。')
  await phone.settles()
}

export default [
  { path: '/xcpc_type_list', as: 'street worker' },
  { path: '/xcdx_map', after: openMap },
  {
    path: '/xcdx_map',
    title: 'card',
    async after(phone) {
      // The map has to be open and settled before a name can be searched for; the card then opens
      // from the result.
      await openMap(phone)
      await phone.type('请输入地址/名称', '中山路358号')
      await phone.tap('查询')
      await phone.tap(/乐购粮油店/)
      await phone.sees('开始巡查')
    },
  },
  {
    path: '/xcdx_map',
    title: 'object described on the spot',
    async after(phone) {
      await openMap(phone)
      await phone.tap('创建巡查对象')
      await phone.sees('开始临时巡查')
    },
  },
  {
    path: '/xcdx_map',
    title: 'points of hazards',
    async after(phone) {
      await openMap(phone)
      // Switches the kind of points on the map, and the text that follows shows that the switch
      // has happened.
      await phone.tap('地质灾害')
      await phone.sees('巡查点')
    },
  },
  {
    path: '/xcdx_map_result',
    async after(phone) {
      await openMap(phone)
      // One common character finds many objects, which gives a full list of results where the card
      // above needed a single one.
      await phone.type('请输入地址/名称', '路')
      await phone.tap('查询')
      await phone.settles()
    },
  },
  {
    path: '/cyxcd_list',
    async after(phone) {
      await phone.open('/ysxcd_list')
      // Goes from the last to the first. Should a tapped button drop out of the match, those
      // before it keep their numbers; going upwards, the old button 1 would become 0 after the
      // first tap.
      for (const place of [2, 1, 0])
        await phone.page.getByRole('button', { name: '设为常用' }).nth(place).tap()
      await phone.open('/cyxcd_list')
    },
  },
  { path: '/ysxcd_list' },
  { path: '/xcpc_scan' },
  { path: '/inspect_detail', launch: { scan_canshu_data: { id: '20005', type: '2' } } },
  { path: '/inspect_detail_building', launch: { scan_canshu_data: { id: '10001', type: '1' } } },
  { path: '/inspect_detail_zgf', launch: { scan_canshu_data: { id: '30001', type: '3' } } },
  { path: '/inspect_detail_qy', launch: { scan_canshu_data: { id: '40001', type: '4' } } },
  {
    path: '/feiguding',
    saved: shopPatrol,
    after: (phone) => answerItems(phone, ['是', '不涉及', '是']),
  },
  {
    path: '/feiguding',
    title: 'begun earlier today',
    saved: shopPatrol,
    async after(phone) {
      await answerItems(phone, ['是', '不涉及', '是'])
      // Another screen lies between the two openings, so the patrol is really left and entered
      // anew. The answers given before are what makes it one that was already begun.
      await phone.open('/yszcgl')
      await phone.open('/feiguding', { saved: { patrolTroubleshootId_FGD: '' } })
      await phone.sees('继续巡查')
    },
  },
  {
    path: '/feiguding',
    title: 'people',
    saved: shopPatrol,
    // People are picked by tapping in the list of a unit; someone who is not in it is typed into
    // the field for others.
    async after(phone) {
      await phone.tap('参加人员')
      await phone.tap('街道/部门')
      await phone.tap('林秀英')
      await phone.tap('韩冰')
      await phone.type('其他人员', '张三，李四')
    },
  },
  {
    path: '/feiguding',
    title: 'special tasks',
    saved: shopPatrol,
    async after(phone) {
      await phone.tap('专项任务')
      await phone.tap('冬春火灾防控专项检查')
      await phone.tap('九小门店排查')
    },
  },
  {
    path: '/feiguding',
    title: 'head unfolded',
    saved: shopPatrol,
    after: (phone) => phone.tap('小餐饮场所-老地方小面'),
  },
  {
    path: '/feiguding',
    title: 'without a network',
    saved: shopPatrol,
    async after(phone) {
      await answerItems(phone, ['是', '是'])
      // The first two answers must have reached the server before the network goes. Otherwise they
      // could count as not uploaded too, and the number below would not be 4.
      await phone.settles()
      await phone.offline()
      await answerItems(phone, ['是', '是', '是', '是'])
      // Exactly the four answers given without a network: the two from before are not among them.
      await phone.sees('4条未上传')
    },
  },
  {
    path: '/detail_list',
    async after(phone) {
      // The record must be one of this person's that is not yet rectified; 编辑 then leads back to
      // its check list.
      await openRecord(phone, { text: '李明', mark: '未整改' })
      await phone.tap('编辑')
      await phone.sees('已检查')
    },
  },
  { path: '/ordinary_inspection' },
  {
    path: '/ordinary_inspection',
    title: 'category',
    async after(phone) {
      await phone.tap('类别')
      await phone.tap('公共区域')
    },
  },
  { path: '/ordinary_inspection', title: 'written', after: writeFree },
  {
    path: '/ordinary_inspection',
    title: 'further down',
    async after(phone) {
      await writeFree(phone)
      await phone.tap('住改非')
      // The same line twice is meant: the locator is looked up again for each tap, so the second
      // one acts on what the first has left on the screen.
      await phone.page.locator('main li button').first().tap()
      await phone.page.locator('main li button').first().tap()
      // Anchored at the beginning, so that the rest of the button's text does not matter.
      await phone.tap(/^确认/)
      await showEnd(phone)
    },
  },
  { path: '/ordinary_inspection/ZGFList' },
  {
    path: '/ordinary_inspection/ZGFList/communityList',
    // Comes to the list of a community by way of the list above it, one tap for each level, since
    // the path alone does not say which community.
    async after(phone) {
      await phone.open('/ordinary_inspection/ZGFList')
      await phone.page.locator('main li button').first().tap()
      await phone.page.locator('main li button').first().tap()
    },
  },
  { path: '/ordinary_inspection/MapPosS' },
  {
    path: '/ordinary_inspection/signatureBeList',
    async after(phone) {
      await phone.open('/ordinary_inspection')
      await writeFree(phone)
      await phone.tap('确认并签名')
      await phone.tap('添加签名')
      // Each entry of the name is one stroke, and the spread hands over all eleven as separate
      // arguments in the order of writing.
      await phone.draw(...name)
      await phone.tap('确定')
      await phone.sees('下一步')
      // The message of success goes away by itself. Waiting for that keeps it out of the picture,
      // which would otherwise differ from run to run.
      await phone.doesNotSee('上传签名成功')
    },
  },
  { path: '/ptlook', after: (phone) => openFree(phone, '电动自行车充电') },
  {
    path: '/ptlook',
    title: 'what followed',
    async after(phone) {
      await openFree(phone, '电动自行车充电')
      // What followed is loaded after the patrol itself, so it must be there before the screen is
      // moved to its end.
      await phone.sees('楼道恢复畅通')
      await showEnd(phone)
    },
  },
  { path: '/ptlook', title: 'camera alert', after: (phone) => openFree(phone, '监控识别') },
  { path: '/genzongxc', after: (phone) => openFree(phone, '井盖', '/genzongxc') },
  {
    path: '/chulipage',
    async after(phone) {
      await openFree(phone, '井盖', '/chulipage')
      // The field for the description belongs to the closing of the case, so 闭环 has to be chosen
      // first.
      await phone.tap('闭环')
      await phone.type('请描述内容(500字以内)', '井盖已更换并固定。')
    },
  },
  {
    path: '/hard_detail_ordinary',
    after: (phone) => openFree(phone, '电动自行车充电', '/hard_detail_ordinary'),
  },
  { path: '/ShowMapPos', saved: { ShowMapPosObj: { jwd: '106.63,29.72', address: '桥头路12号' } } },
  ...['', 'district leader'].map((title) => ({
    path: '/hard_xfdetail',
    title,
    as: title || 'community leader',
    // Shared by both users of this screen. The task is looked up for whoever is logged in, so each
    // gets an id of their own tasks.
    async after(phone: Phone) {
      const query = await phone.page.evaluate(async () => {
        const path = `PellorApp/taskList/get?userId=${localStorage.userId}&type=1`
        const { rows } = await (await fetch(path)).json()
        // Takes the first task of type 10. Without one, find gives undefined and the destructuring
        // throws before any screen is opened.
        const { id } = rows.find(({ type }: { type: number }) => type === 10)
        return `userId=${localStorage.userId}&id=${id}`
      })
      await phone.open(`/hard_xfdetail?${query}`)
      await showEnd(phone)
    },
  })),
  {
    path: '/leader',
    as: 'district leader',
    after: openLeader,
  },
  {
    path: '/leader',
    title: 'with an order',
    as: 'district leader',
    async after(phone) {
      await openLeader(phone)
      // The answer 是 unfolds the part for the order, which lies further down; hence the move to
      // the end.
      await phone.tap('是')
      await showEnd(phone)
    },
  },
  { path: '/yinhuanhard', after: findHazard },
  { path: '/yinhuanhard', title: 'written', after: recordHazard },
  {
    path: '/yinhuanhard',
    title: 'back after a dead network',
    as: 'Tollan worker',
    async after(phone) {
      // Set before anything is recorded, so the photos cannot be sent while all other requests
      // still go through. The hazard is kept, and only its photos wait.
      await phone.page.route(/uploadImg/, (route) => route.abort())
      await recordHazard(phone)
      await phone.tap('返回')
      // The same answer opens the form again for the same item, now with the photos that failed;
      // 重新上传 stands at them.
      await answerItems(phone, ['否'])
      await phone.page.getByText('重新上传').last().waitFor()
    },
  },
  {
    path: '/yinhuanhardcopy',
    async after(phone) {
      // This screen goes on from a hazard already begun, so the form is opened first and the
      // object to be checked is then saved for the copy.
      await findHazard(phone)
      const room = { id: 1, b_type: 'sssb', s_type_mc: '电梯', mc: '1栋客梯' }
      await phone.open('/yinhuanhardcopy', { saved: { xcdx_map_xcdxObj: room } })
    },
  },
  {
    path: '/yinhuanhard_over',
    async after(phone) {
      await findHazard(phone)
      // Opened by address only after the hazard form, whose patrol it continues.
      await phone.open('/yinhuanhard_over')
      await phone.tap('汛期巡查')
    },
  },
  {
    path: '/trouble_list_change',
    async after(phone) {
      await recordHazard(phone)
      // The id of the hazard has to be read while the form is still open, before 下一步 moves on. The
      // value is JSON text; were it missing, the parse would give null and the destructuring would
      // throw.
      const { id } = JSON.parse((await phone.launch('foulist'))!)
      await phone.tap('下一步')
      // The return of the check list shows that the hazard has been saved; only then can it be
      // opened for change by its id.
      await phone.sees('已检查')
      await phone.open(`/trouble_list_change?id=${id}`)
      await phone.sees('整改内容')
    },
  },
  { path: '/community_list' },
  { path: '/community_list_rwjb', saved: { listId: 10421 }, launch: { pdId: '1' } },
  { path: '/community_list_rwjb_1', saved: { listId: 10421 }, launch: { pdId: '1' } },
  { path: '/hard_detail', after: (phone) => openRecord(phone, { mark: '未整改' }) },
  {
    path: '/hard_detail',
    title: 'rectified, with its check items',
    async after(phone) {
      await openRecord(phone, { mark: '已整改' })
      await phone.tap('本次检查项')
      // It is main that scrolls, not the window, so the scrolling is done on that element, to 500
      // pixels from its top.
      await phone.page.locator('main').evaluate((content) => content.scrollTo(0, 500))
    },
  },
  {
    path: '/hard_detail',
    title: 'without hazards',
    // Looks for the record by its text, since there is no hazard whose state could mark it.
    after: (phone) => openRecord(phone, { text: '未发现安全隐患' }),
  },
  {
    path: '/trouble_list',
    async after(phone) {
      // Three hazards are settled in three different ways and the fourth is left open, so one
      // picture shows every state side by side.
      await openHazards(phone)
      await settle(phone, 1, '落实管控')
      // Handing over asks for a receiver and a confirmation before the next hazard can be settled;
      // 落实管控 above needs neither.
      await settle(phone, 2, '流转')
      await phone.tap('王海涛')
      await phone.tap('确定')
      await settle(phone, 3, '限期整改')
      await phone.tap('确认')
    },
  },
  { path: '/trouble_list', title: 'as it opens', after: openHazards },
  {
    path: '/trouble_list',
    title: 'receivers of a hazard',
    async after(phone) {
      await openHazards(phone)
      // Stops before the confirmation, so the choice of receivers is still open in the picture.
      await settle(phone, 2, '流转')
      await phone.tap('王海涛')
    },
  },
  {
    path: '/signature',
    async after(phone) {
      await openHazards(phone)
      await phone.open('/signature_be_list')
      await phone.tap('添加签名')
      // Ends with the name drawn but not confirmed, because the picture is of the signing itself.
      // The next one confirms it and shows the list.
      await phone.draw(...name)
    },
  },
  {
    path: '/signature_be_list',
    async after(phone) {
      await openHazards(phone)
      await phone.open('/signature_be_list')
      await phone.tap('添加签名')
      await phone.draw(...name)
      await phone.tap('确定')
      await phone.sees('下一步')
      // The signature is already in the list at this point; only the passing message is still
      // waited for.
      await phone.doesNotSee('上传签名成功')
    },
  },
  {
    path: '/xcpc_add',
    // Each choice is finished before the next begins, because the lists open over the form and
    // would cover the fields below.
    async after(phone) {
      await phone.tap('巡查类别')
      await phone.tap('特种设备')
      await phone.tap('电梯')
      await phone.tap('专项任务')
      await phone.tap('冬春火灾防控专项检查')
      await phone.tap('九小门店排查')
      await phone.choose('确定')
      await phone.tap('参加人员')
      await phone.tap('区级')
      await phone.tap('高志远')
      await phone.choose('确定')
      // Waits for the form itself to be back after the last list has closed.
      await phone.sees('限期整改')
    },
  },
  {
    path: '/xcpc_add',
    title: 'categories',
    after: (phone) => phone.tap('巡查类别'),
  },
  { path: '/hard_job' },
  { path: '/hard_work', saved: { jzw_inspect_detail_patrolTroubleshootId: 24049 } },
  { path: '/inspection', launch: { jzw_community_list_shequ_id: 111 } },
] satisfies Picture[]
