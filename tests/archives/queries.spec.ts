// The searches over the archives of a single kind, each on a screen of tests/fields.
import { test } from '../fields/fixtures'
import { expect } from '../fixtures'

/**
 * Each entry drives one run of the loop below: typed and chosen are keyed by field label, sent is
 * the part of the request query that must match, and kept is the array stored under key. Sent may
 * leave out parameters, but kept must match in length and order, so a new search field shifts the
 * positions here. Spaces are not treated alike: in the wf entry 建 材 goes out as 建材, while 建材 五金
 * keeps its space.
 */
const cases = [
  {
    word: 'jxmd',
    title: '九小门店',
    typed: { 单位名称: '老 周', 电话: '0200' },
    chosen: { 类别: '小餐馆场所', 附件: '有' },
    path: '/nineStore/selectNineStroeByExample',
    sent: { communityId: '111', type: '3', dwMc: '老周', phone: '0200', haveMap: '', haveFj: '1' },
    opens: '/mode_list_jxmd',
    key: 'session_jxmd',
    kept: [11, 111, 3, '', 1, '', '老周', '', '', '0200'],
  },
  {
    word: 'jzw',
    title: '建筑物',
    typed: { 物管名称: '望江物业' },
    chosen: { 楼层类别: '高层建筑物' },
    path: '/construction/selectConstructionByExample',
    sent: { dwCommunityId: '111', gd: '0', haveMap: '-1', managementName: '望江物业', name: '' },
    opens: '/mode_list_jzw',
    key: 'session_jzw',
    kept: [11, 111, 0, -1, -1, -1, -1, '', '', '望江物业'],
  },
  {
    word: 'zgf',
    title: '住改非',
    typed: { '小区/楼栋': '云栖苑' },
    chosen: { 定位: '无' },
    path: '/zgfinfo/findZgfinfoListByMultiConditions',
    sent: { sqid: '111', xqName: '云栖苑', haveMap: '0', haveFj: '' },
    opens: '/mode_list',
    key: 'session_zgf',
    kept: [11, 111, 0, '', '', '', '', '云栖苑'],
  },
  {
    word: 'wf',
    title: '企业',
    typed: { '名称/地址/姓名': '建 材', 经营范围: '建材 五金' },
    chosen: { 类别: '仓储物流' },
    path: '/enterprise/selectEnterpriseByVague',
    sent: { communityId: '111', parameter: '建材', businessScope: '建材 五金' },
    opens: '/mode_list_qy',
    key: 'session_qy',
    kept: [11, 111, '建材', '', '建材 五金', '仓储物流', '', 4],
  },
  {
    word: 'nzf',
    title: '农转非',
    typed: { 具体地址: '桥头路', 产权性质: '集体' },
    chosen: {},
    path: '/farmingTurnNot/selectFarmingTurnNotList',
    sent: { communityId: '111', address: '桥头路', propertyRight: '集体', rows: '100' },
    opens: '/nzf_list',
    key: 'session_zgf',
    kept: [11, 111, '', '', '', '', '桥头路', ''],
  },
]

for (const { word, title, typed, chosen, path, sent, opens, key, kept } of cases)
  test(`${title}: searched for, and found again as it was asked`, async ({ phone, district }) => {
    const { page } = phone
    await phone.signIn('grid worker')
    await phone.open('/query', { saved: { tofilequery: word } })
    expect(await phone.saved('typelb')).toBe(title)
    await phone.sees('桥头社区')
    for (const [label, text] of Object.entries(typed)) await phone.type(label, text)
    for (const [label, name] of Object.entries(chosen)) {
      await phone.tap(label)
      await phone.choose(name)
    }
    // The first search finds nothing, and the trailing 1 limits this reply to one request. The nzf
    // path reports success with code 200, the others with 0.
    district.reply(path, { code: word === 'nzf' ? 200 : 0, rows: [] }, 1)
    await phone.tap('确定')
    await phone.sees('查询无数据！')
    await phone.choose('确定')
    // An empty result must store nothing under the key; otherwise the check after the second
    // search could pass on a leftover.
    expect(await phone.launch(key)).toBeNull()

    // One empty record is enough to count as a hit and move on to the list page.
    district.reply(path, { code: word === 'nzf' ? 200 : 0, rows: [{}] })
    await phone.tap('确定')
    await expect(page).toHaveURL(`#${opens}`)
    // The empty search went to the same path, so the last request is the one that belongs to this
    // hit.
    expect(district.sent(path).at(-1)!.query).toMatchObject(sent)
    expect(JSON.parse((await phone.launch(key))!)).toMatchObject(kept)
    expect(JSON.parse((await phone.saved('xqda_params'))!)).toMatchObject({ path: '/file_query1' })

    // Further on in the same search.
    await phone.open('/query')
    // The page is opened again without tofilequery, so the kind and the form values can only come
    // from what the earlier visit left behind.
    for (const name of Object.values(chosen)) await phone.sees(name)
    // Only values kept exactly as typed are looked for. In the wf entry 建材 五金 stays in, but 建材
    // drops out because 建 材 was typed. String is needed because kept also holds numbers.
    const texts = kept.filter((one) => Object.values(typed).includes(String(one)))
    for (const text of texts) await phone.sees(String(text))
  })

test('streets and communities that did not come are asked for by the tap that needs them', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  // The first request for streets fails while the page opens. Settling before the tap makes sure
  // that this one failure is used up, so the tap on 街道 has to ask again.
  district.status('/nineStore/selectStreetAndCommunity', 503, 1)
  await phone.open('/query', { saved: { tofilequery: 'jzw' } })
  await phone.settles()
  await phone.tap('街道')
  // Set before the street is chosen, because that choice is what asks for its communities. The
  // refusal counts once, so the later tap on 社区 gets the real list.
  district.reply('/queryFile/queryCommunity', { code: 500, msg: '请稍后再试' }, 1)
  await phone.choose('柳岸街道')
  await phone.notice('请稍后再试')
  await phone.tap('社区')
  await phone.choose('桥头社区')
  // Choosing another street must clear the community, which belongs to the former one.
  await phone.tap('街道')
  await phone.choose('Quellis街道')
  await phone.doesNotSee('桥头社区')
})

test('a search goes by the own unit, though that did not come by itself', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  district.status('/nineStore/selectStreetAndCommunity', 503, 1)
  await phone.open('/query', { saved: { tofilequery: 'jzw' } })
  await phone.settles()
  await phone.tap('确定')
  // A function, so that each poll reads the requests afresh; it gives undefined until the search
  // has gone out. The tap may return earlier than that, since the unit has to be fetched first.
  const sent = () => district.sent('/construction/selectConstructionByExample')[0]?.query
  await expect.poll(sent).toMatchObject({ dwStreetId: '11', dwCommunityId: '111' })
})
