import { objectPath } from '../objects'
import type { Org } from '../records'
import type { Store } from '../store'

/** The main school has a public micro-site; the smaller one has a designed page, and hasn't said more of itself. */
export function seedPublicity(store: Store, org: Org) {
  const head = store.orgTeachers.where('orgId', org.id).find(({ name }) => name === '许晴')
  if (!head) {
    org.siteSnapshot = '/storage/app/promotion/site.png'
    return
  }
  org.publicity = {
    isOpen: true,
    slogan: '让每个孩子找到自己的光',
    intro: '星河艺术创办于 2016 年，开设美术、舞蹈、书法、器乐和体育课程，坚持小班教学，每节课后都向家长反馈。',
    foundedAt: new Date(2016, 8, 1).getTime(),
    teacherRange: 2,
    studentRange: 3,
    courseIds: store.courses
      .where('orgId', org.id)
      .slice(0, 4)
      .map(({ id }) => id),
    enrollTeacherId: head.id,
  }
  org.photos = [1, 2, 3, 4].map((number) => `${objectPath}works/${number}.png`)
  Object.assign(org, { siteViews: 1286, siteBookings: 17 })
}
