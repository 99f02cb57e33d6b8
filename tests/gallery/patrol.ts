// Pictures of the patrol and its check lists.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'
import { answerItems, openRecord, shopPatrol } from './steps'

/** Opens the object map from the patrol hub. */
async function openMap(phone: Phone) {
  await phone.open('/xcpc_type_list')
  await phone.tap('非固定点')
  await phone.settles()
}

export default [
  { path: '/xcpc_type_list', as: 'street worker' },
  { path: '/xcdx_map', after: openMap },
  {
    path: '/xcdx_map',
    title: 'card',
    async after(phone) {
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
      await phone.tap('地质灾害')
      await phone.sees('巡查点')
    },
  },
  {
    path: '/xcdx_map_result',
    async after(phone) {
      await openMap(phone)
      await phone.type('请输入地址/名称', '路')
      await phone.tap('查询')
      await phone.settles()
    },
  },
  {
    path: '/cyxcd_list',
    async after(phone) {
      await phone.open('/ysxcd_list')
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
      await phone.open('/yszcgl')
      await phone.open('/feiguding', { saved: { patrolTroubleshootId_FGD: '' } })
      await phone.sees('继续巡查')
    },
  },
  {
    path: '/feiguding',
    title: 'people',
    saved: shopPatrol,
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
      await phone.settles()
      await phone.offline()
      await answerItems(phone, ['是', '是', '是', '是'])
      await phone.sees('4条未上传')
    },
  },
  {
    path: '/detail_list',
    async after(phone) {
      await openRecord(phone, { text: '李明', mark: '未整改' })
      await phone.tap('编辑')
      await phone.sees('已检查')
    },
  },
] satisfies Picture[]
