import { showOver } from '@/app/overlays'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import SubjectSheet from './SubjectSheet.vue'

export interface ChosenSubject {
  /** What a filter shows. */
  name: string
  /** What the service is asked with, such as "素质教育-美术-儿童画". */
  path: string
}

/** Lets the user choose a subject or a group of them for a filter; resolves with nothing on "取消". */
export async function chooseSubject(): Promise<ChosenSubject | undefined> {
  const { subjectList } = await req('/jiaowu/getSubject', { orgId: getLogin.orgId })
  return showOver<ChosenSubject>(SubjectSheet, { subjectList })
}
