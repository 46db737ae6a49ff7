import { conf, getLogin } from '@/service/remote/environment'

/** The address of a sign-up page. `query` names it and its `recommend_source`, written just as the page reads them. */
export const signUpLink = (page: string, query: string) =>
  `${conf.shareLink}${page}.html?&orgId=${getLogin.orgId}&${query}&recommend_orgTeachId=${getLogin.orgTeacherId}`
