import { reqGet } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'

/** Each field is a list, joined by "|". */
export interface FaqEntry {
  /** The paragraphs. */
  ansDescribe: string
  /** The numbers, from 1, of those with a link; for each of them its kind, and the posts (joined by "、") that may follow it. */
  ansLink: string
  linkType: string
  grant: string
  voiceLink: string
  videoLink: string
  imgLink: string
}

export interface FaqFile {
  queresult: (FaqEntry & { queNum: string; queDescribe: string })[]
  ansresult: (FaqEntry & { keyWords: string })[]
}

const kept = runState(() => ({ customerservicelist: undefined as FaqFile | undefined }))

/** The questions and answers that come with the app; nothing when they can't be read, and the next call tries again. */
export async function readFaq(): Promise<FaqFile | undefined> {
  if (!kept.customerservicelist) {
    const file = await reqGet<FaqFile | null>('customerService/zaixiankefu.json')
    if (file !== false && file.data?.queresult) kept.customerservicelist = file.data
  }
  return kept.customerservicelist
}
