// Makes one photo small beside the page, so that the screen stays quick.
import { shrink } from './shrink'

onmessage = async ({ data }: MessageEvent<Blob>) =>
  postMessage(await shrink(data).catch((cause: Error) => cause.message))
