// Pictures of the archives.
import type { Picture } from '../gallery'

/**
 * Pictures the archives from the overview to the forms. A record is chosen by `xq_id` in the
 * stored `xqda_params` or by `id` in the address: `/jxmd_see` shows 20005 the one way and 20010
 * the other. An edit screen without either starts as an empty form.
 */
export default [
  { path: '/xqda' },
  { path: '/xqda', title: 'of the district', as: 'district leader' },
  { path: '/switch', as: 'district leader', saved: { Title: '云栖区' } },
  {
    path: '/switch_address',
    as: 'district leader',
    launch: { jdid: 11 },
    saved: { Title: '云栖区' },
  },
  { path: '/jzw_see', saved: { xqda_params: { xq_id: 10001 } } },
  { path: '/jxmd_see', saved: { xqda_params: { xq_id: 20005 } } },
  {
    path: '/jxmd_see',
    title: 'searched for',
    query: '?id=20010',
  },
  {
    path: '/jxmd_see',
    title: 'deletion',
    saved: { xqda_params: { xq_id: 20005 } },
    async after(phone) {
      await phone.tap('编辑')
      await phone.tap('删除')
      await phone.type('删除原因:', '门店已关闭，房屋空置')
    },
  },
  { path: '/zgf_see', saved: { xqda_params: { xq_id: 30002 } } },
  { path: '/qy_see', saved: { xqda_params: { xq_id: 40003 } } },
  {
    path: '/jzw_edit',
    title: 'something is missing',
    as: 'street worker',
    // Only name and place are filled in, so saving brings up what is missing. Waiting for 已定位
    // keeps the place from being counted as missing too.
    async after(phone) {
      await phone.type('建筑名称', '望江楼')
      await phone.tap('当前位置')
      await phone.sees('已定位')
      await phone.tap('保存')
    },
  },
  {
    path: '/jzw_edit',
    title: 'of a stored building',
    saved: { xqda_params: { xq_id: 10001 } },
    after: (phone) => phone.page.getByText('添加图片').scrollIntoViewIfNeeded(),
  },
  {
    path: '/jxmd_edit',
    title: 'buildings to choose from',
    // Waits for the form itself before the building is tapped.
    async after(phone) {
      await phone.sees('单位名称')
      await phone.tap('建筑物')
      await phone.type('搜索', '路2')
    },
  },
  {
    path: '/jxmd_edit',
    title: 'photos on their way',
    saved: { xqda_params: { xq_id: 20005 } },
    // A handler that does nothing leaves the upload unanswered, so the progress bar stays for the
    // picture. It must be set before the photo is picked.
    async after(phone) {
      await phone.page.route('**/uploadImg', () => {})
      await phone.tap('添加图片或视频')
      await phone.pick('从手机相册选择', 'shop.jpg')
      await phone.page.getByRole('progressbar').scrollIntoViewIfNeeded()
    },
  },
  {
    path: '/zgf_edit',
    title: 'a property company to add',
    // Stops before the name is confirmed, so no company is added.
    async after(phone) {
      await phone.tap('物管名称')
      await phone.tap('新增')
      await phone.type('请输入物业名称', '望江物业')
    },
  },
  { path: '/qy_edit', as: 'department inspector' },
  {
    path: '/qy_edit',
    title: 'from the object map',
    after: (phone) => phone.open('/qy_edit?id=40003&xg=2'),
  },
  { path: '/dkxqda', after: (phone) => phone.open('/dkxqda?id=1111&name=云栖苑') },
] satisfies Picture[]
