// Pictures of the patrol and its check lists.
import type { Picture } from '../gallery'
import { answerItems, openRecord, shopPatrol } from './steps'

export default [
  {
    path: '/feiguding',
    saved: shopPatrol,
    after: (phone) => answerItems(phone, ['是', '不涉及', '是']),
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
