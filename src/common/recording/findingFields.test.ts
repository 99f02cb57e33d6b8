/*
 * Checks how a finding is translated from records with differing field names, and back into the
 * fields and files of a request. Reading is compared with `newFinding()` plus what the record
 * adds; writing is compared for one set of names from `findingNames` at a time. Further tests
 * cover the archive's own text form, the sorting of mixed lists and the comparison that recognises
 * a stored record. The fixture `finding` is shared, so a test that needs another voice spreads it
 * into a copy.
 */
import { expect, test } from 'vitest'
import { newFinding, type Finding } from './finding'
import {
  beginFinding,
  findingNames,
  isStoredAs,
  readFiles,
  readFinding,
  splitVideos,
  writeArchiveFiles,
  writeFinding,
} from './findingFields'

const photos = (...pairs: [path: string, caption: string][]) =>
  pairs.map(([path, caption]) => ({ path, caption }))

// Captions belong to photos by position, so an empty piece is dropped only after pairing:
// `,/b.jpg` with `一,二` leaves `/b.jpg` the second caption, 二. Where the paths contain `^`, the
// captions between them count and `imgText` is ignored.
test.each<[string, object | null, Partial<Finding>]>([
  ['nothing', null, {}],
  ['a text that was never typed', { title: 'undefined', imgurl: '', videourl: null }, {}],
  [
    'captions by position, some missing',
    { title: '堆放杂物', imgurl: '/a.jpg,/b.jpg,/c.jpg', imgText: ',楼梯间', videourl: '/v.mp4' },
    {
      text: '堆放杂物',
      photos: photos(['/a.jpg', ''], ['/b.jpg', '楼梯间'], ['/c.jpg', '']),
      videos: [{ path: '/v.mp4' }],
    },
  ],
  [
    'the other spelling, with an empty piece before a captioned photo',
    {
      content: '已清理',
      imgUrl: ',/b.jpg',
      imgtext: '一,二',
      videoUrl: '',
      contract: '/v.amr',
      contractime: '3"',
    },
    { text: '已清理', photos: photos(['/b.jpg', '二']), voice: { url: '/v.amr', label: '3"' } },
  ],
  [
    'a recording that has stayed on an earlier phone',
    { contract: 'file:///storage/_doc/audio/1.amr', contractime: '3"' },
    { voice: { url: undefined, label: '3"' } },
  ],
  [
    'each path with its own caption, which ends in two characters of the form',
    { imgurl: '/a.jpg^阳台^0|/b.jpg^^0', imgText: '不,用' },
    { photos: photos(['/a.jpg', '阳台'], ['/b.jpg', '']) },
  ],
])('reads %s', (_, record, expected) => {
  expect(readFinding(record)).toEqual({ ...newFinding(), ...expected })
})

const clip = new Blob(['#!AMR'])
const finding: Finding = {
  text: '堆放杂物',
  voice: { file: clip, label: '2.5"' },
  photos: photos(['/a.jpg', ''], ['/b.jpg', '纸箱,电池'], ['/c.jpg', '']),
  videos: [{ path: '/v.mp4' }, { path: '/w.mp4' }],
  removed: [],
}

test('writes the fields that a request knows, each under its name', () => {
  // The comma inside the second caption becomes a wide one, since a plain comma would shift the
  // captions behind it by one photo. The empty first and third captions keep their places as bare
  // commas.
  expect(writeFinding(finding, findingNames['/partroInspection/saveGeneryXunCha'])).toEqual({
    form: {
      title: '堆放杂物',
      imgUrl: '/a.jpg,/b.jpg,/c.jpg',
      imgContent: ',纸箱，电池,',
      videoUrl: '/v.mp4,/w.mp4',
      contractime: '2.5"',
    },
    files: { multipartFile: clip },
  })
  // Empty captions are cut from the end only: without the leading one, the second photo's caption
  // would move to the first.
  expect(writeFinding(finding, findingNames['/partroInspection/deloymentSave']).form.imgText).toBe(
    ',纸箱，电池',
  )
  expect(writeFinding(finding, findingNames.waitUpload)).toEqual({
    form: { imgUrls: '/a.jpg;/b.jpg;/c.jpg' },
    files: {},
  })
})

test('sends a stored recording as its path and never as a file', () => {
  const stored = { ...finding, voice: { url: '/v.amr', label: '4"' } }
  expect(writeFinding(stored, findingNames['/partroInspection/uploadFiles']).files).toEqual({})
  expect(writeFinding(stored, findingNames.trackingPatrol).form).toEqual({
    title: '堆放杂物',
    imgurl: '/a.jpg,/b.jpg,/c.jpg',
    contract: '/v.amr',
    contractime: '4"',
  })
})

test.each([
  ['none was ever made', null, '', ''],
  ['the request knows a length for none', null, '0"', '0"'],
  ['it was taken out', { contract: '/v.amr', contractime: '4"' }, '', '0"'],
])('no recording has no length: %s', (_, record, unspoken, sent) => {
  // Replacing the voice leaves `unspoken` as `beginFinding` set it, and that goes out as the
  // length. With a record it is `0"`, whatever the second argument says.
  const form = { ...beginFinding(record, unspoken), voice: { label: '' } }
  expect(writeFinding(form, findingNames['/partroInspection/uploadFiles']).form.contractime).toBe(
    sent,
  )
})

test('what is read is written back unchanged', () => {
  const record = {
    title: '',
    imgurl: '/a.jpg,/b.jpg',
    imgText: ',楼梯间',
    videourl: '',
    contractime: '',
  }
  expect(
    writeFinding(readFinding(record), findingNames['/partroInspection/saveRectificaContent']).form,
  ).toEqual(record)
})

test('an archive is told which files are new, kept, described and gone', () => {
  // The id 0 makes sure that kept files are told by `id !== undefined`; a test for truthiness
  // would lose `0^正门`.
  const stored = readFiles([
    { id: 0, path: '/old.jpg', remark: '正门' },
    { id: 7, path: '/other.jpg', remark: null },
  ])
  const edited: Finding = {
    ...newFinding(),
    photos: [
      ...stored,
      { path: '/new.jpg', caption: '后|门^1,2' },
      { path: '/newer.jpg', caption: '' },
    ],
    videos: [{ path: '/stored.mp4', id: 3 }, { path: '/new.mp4' }],
    removed: [
      { id: 5, video: false },
      { id: 4, video: true },
      { id: 6, video: false },
    ],
  }
  // Only `|` and `^` are widened here; the comma in a caption stays, as it separates nothing in
  // `imgStr`.
  expect(writeArchiveFiles(edited)).toEqual({
    imgStr: '/new.jpg^后｜门＾1,2|/newer.jpg^',
    oldImgStr: '0^正门|7^',
    delImgStr: '5,6',
    mvStr: '/new.mp4',
    delMvStr: '4',
  })
  expect(Object.values(writeArchiveFiles(newFinding())).join('')).toBe('')
})

test('in a mixed list exactly "mp4" is a video', () => {
  // `/mp4` has no dot, so `lastIndexOf` gives -1 and the slice from 0 is the whole path, slash
  // included.
  const files = ['/a.jpg', '/b.mp4', '/c.MP4', '/mp4'].map((path) => ({ path }))
  expect(splitVideos(files).videos).toEqual([{ path: '/b.mp4' }])
  expect(splitVideos(files).photos).toHaveLength(3)
})

test.each<[string, Partial<Finding>, Partial<Finding>, boolean]>([
  ['its photos in another order', { photos: photos(['/b.jpg', ''], ['/a.jpg', '']) }, {}, true],
  ['a text that was sent with a blank behind it', {}, { text: '整改中 ' }, true],
  ['other words', { text: '已整改' }, {}, false],
  ['a reply that does not tell of recordings', {}, { voice: { url: '/v.amr', label: '' } }, true],
  ['a recording that was not in the form', { voice: { url: '/v.amr', label: '' } }, {}, false],
  ['another recording', ...spokenAs('/old.amr', '/new.amr'), false],
  ['nothing but a recording, of which nobody tells', ...spokenAs(undefined, '/new.amr'), false],
])('a record is known by what its reply has: %s', (_, stored, written, known) => {
  const sent = { ...newFinding(), text: '整改中', photos: photos(['/a.jpg', ''], ['/b.jpg', '']) }
  expect(isStoredAs({ ...sent, ...stored }, { ...sent, ...written })).toBe(known)
})

/**
 * Empties text and photos on both sides, so that only the recording can decide. The table above
 * can call it because function declarations are hoisted, and the tuple fills the two columns of a
 * row.
 */
function spokenAs(stored: string | undefined, written: string) {
  const spoken = (url?: string) => ({ text: '', photos: [], voice: { url, label: '' } })
  return [spoken(stored), spoken(written)] as const
}
