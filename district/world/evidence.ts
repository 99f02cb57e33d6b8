// What somebody wrote, said and photographed, as records keep it and as requests carry it.
import type { Call } from '../http/operations'
import type { StoredPhoto, StoredVideo } from '../town/index'
import { keepFile } from './uploads'

export interface Evidence {
  text: string
  /** Path of the recording, and its length as the phone labels it: `12.5"`. */
  voice: string
  voiceLength: string
  photos: StoredPhoto[]
  videos: StoredVideo[]
}

export const noEvidence = (): Evidence => ({
  text: '',
  voice: '',
  voiceLength: '',
  photos: [],
  videos: [],
})

/** What requests call the parts of it; some have names of their own. */
const names = {
  text: 'title',
  photos: 'imgurl',
  captions: 'imgText',
  videos: 'videourl',
  voice: 'multipartFile',
  voiceLength: 'contractime',
}

/**
 * Reads a form; a recording that was stored before stays until a new one takes its place. Some requests
 * name one that was uploaded ahead of them.
 */
export function readEvidence(
  call: Call,
  before?: Evidence,
  own: Partial<typeof names> = {},
): Evidence {
  const { world, text, files } = call
  const named = { ...names, ...own }
  const paths = (name: string) => text(name).split(',').filter(Boolean)
  const captions = text(named.captions).split(',')
  const spoken = files.some(({ field }) => field === named.voice)
  const keeps = !spoken && before?.voice
  return {
    text: text(named.text),
    voice: spoken ? keepFile(call, 'audio', named.voice) : (before?.voice ?? text('contract')),
    voiceLength: keeps ? before.voiceLength : text(named.voiceLength),
    photos: paths(named.photos).map((path, place) => ({
      id: world.newId(),
      path,
      remark: captions[place] ?? '',
    })),
    videos: paths(named.videos).map((path) => ({ id: world.newId(), path })),
  }
}

/** The fields under which a reply shows it. */
export const evidenceFields = ({ text, voice, voiceLength, photos, videos }: Evidence) => ({
  title: text,
  contract: voice,
  contractime: voiceLength,
  imgurl: photos.map(({ path }) => path).join(','),
  imgText: photos.map(({ remark }) => remark).join(','),
  videourl: videos.map(({ path }) => path).join(','),
})

/** Takes the recording out if it is the one that the phone means. */
export function dropVoice(evidence: Evidence | undefined, path: string) {
  if (evidence && path && evidence.voice === path) evidence.voice = evidence.voiceLength = ''
}
