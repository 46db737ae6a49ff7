import { checkAlert2, showAlert } from '@/app/prompts'
import { data } from '@/service/handOver/scratchPad'
import { Refusal, req } from '@/service/remote/requests'

interface Clashes {
  /** 1 none, 2 with class hours of the same class, 3 only with those of others. */
  type?: number | string
  /** Where several classes are changed: some of the class hours that clash, and how many there are. */
  clashClass?: string[]
  clashNum?: number
}

const lines = ({ clashClass = [], clashNum }: Clashes, text: string) =>
  [...clashClass, `等${clashNum}个课时${text}`].join('\n')

const refusal = (clashes: Clashes) => {
  const text = '与班级内其他课时冲突请重新调整'
  return clashes.clashNum === undefined ? text : lines(clashes, text)
}

const question = (clashes: Clashes) =>
  clashes.clashNum === undefined
    ? '与其他班级内课时冲突请确认是否仍然调整？'
    : lines(clashes, '与其他班级课时冲突请确认是否仍然调整？')

/**
 * Asks the service whether class hours can be held at a new time; nothing changes by it. A clash with other classes is
 * for the user to decide. After a "clash" another time is to be chosen.
 */
export async function checkClassHours(path: string, params: object): Promise<'accepted' | 'clash'> {
  const reply = await req<Clashes | null>(path, { ...params, checkTime: true })
  switch (String(reply?.type)) {
    case '1':
      return 'accepted'
    case '2':
      await showAlert(refusal(reply!))
      return 'clash'
    case '3':
      return (await checkAlert2(question(reply!))) ? 'accepted' : 'clash'
    default:
      throw new Refusal('', '', { ...reply })
  }
}

/** Puts class hours at a new time, if the check allows it and the user accepts what it finds. */
export async function changeClassHours(path: string, params: object): Promise<'changed' | 'clash'> {
  const answer = await checkClassHours(path, params)
  if (answer !== 'accepted') return answer
  const reply = await req<{ type?: number | string } | null>(path, { ...params, checkTime: false })
  if (String(reply?.type) !== '0') throw new Refusal('', '', { ...reply })
  return 'changed'
}

/** After a change of class hours: what other screens keep of them is asked for again. */
export function renewClassHours(): void {
  data.jiaowu.isUpdate = true
  data.jiaowuKaoQin.data.list = ''
}
