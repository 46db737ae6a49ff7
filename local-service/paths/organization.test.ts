/*
 * Sends requests to a freshly seeded service in each test, then checks the answers and what one
 * request changes for the next. Where a case needs special data, such as a leap-day birthday, the
 * test writes it straight into the store before asking. Later requests must see the effect of
 * earlier ones, so the order of the calls within a test matters.
 */
import { expect, test } from 'vitest'
import { aClass, aStudent } from '../../test/schools/builders'
import { askAs } from '../../test/service/askAs'
import { seedPeople } from '../seed/people'
import { Service } from '../service'

test('classes and teachers are found by a part of their name', async () => {
  const service = new Service({ seed: seedPeople })
  const { store } = service
  const [{ id: orgId }, other] = [...store.orgs]
  for (const name of ['周六美术', '周日美术', '街舞']) aClass(store, { orgId, name })
  // This class matches the search text too, but belongs to another institution, so it would turn
  // up below if the search left the asked one.
  aClass(store, { orgId: other.id, name: '别处的美术' })
  const ask = askAs(service, '13800000001')
  const find = async (question: object) => {
    const path = '/organization/getorgteacherandclassnamebyorgidandpartname'
    const { teacherAndClassNameList } = await ask(path, { orgId, page: '1', num: '10000', ...question })
    return teacherAndClassNameList.map(({ name }: { name: string }) => name)
  }
  expect(await find({ type: 1, partName: '美术' })).toEqual(['周六美术', '周日美术'])
  // An empty part is contained in every name, so all three classes come back. The seed must
  // therefore bring no classes of its own for this institution.
  expect(await find({ type: 1, partName: '' })).toHaveLength(3)
  expect(await find({ type: 2, partName: '静怡' })).toEqual(['林静怡'])
})

// 2027 has no 29 February, so the birthday moves to the 28th; 2028 is a leap year and keeps it.
test.each([
  ['2027/02/25', '02月28日'],
  ['2028/02/25', '02月29日'],
])('on %s a child born on 29 February is counted until it is greeted', async (today, birthday) => {
  const service = new Service({ seed: seedPeople, now: () => new Date(today) })
  const { orgId, stuId } = aStudent(service.store, '闰闰')
  service.store.students.get(stuId)!.birthday = '2020/02/29'
  const ask = askAs(service, '13800000001')
  // The birthday entry is read with at(-1) because tips puts it after all message categories.
  const count = async () => (await ask('/organization/tips', { orgId })).newNotices.at(-1)

  expect(await count()).toEqual({ type: '生日提醒', num: 1 })
  await ask('/notification/sendBirthdayWishes', { orgId, stuList: [stuId], cardNum: 1 })
  expect(await count()).toEqual({ type: '生日提醒', num: 0 })
  // A greeted child stays on the list with hasSend set; only the count in tips goes down.
  expect((await ask('/enroll/birthdayRemind', { orgId })).respList).toMatchObject([{ birthday, hasSend: true }])
})

test('the list of institutions has addresses that a parcel can be sent to', async () => {
  const service = new Service({ seed: seedPeople })
  // The id and the phone come from the same user, as the path only answers about the asker.
  const [{ id: userId, phone }] = service.store.users
  const { orgInfoList } = await askAs(service, phone)('/organization/getorginfolistbyuserid', { userId })
  expect(orgInfoList[0].orgAddressName).toBe('湖北省武汉市洪山区珞喻路 88 号')
})

test('the institution whose code is given at the founding of another is its inviter, and is rewarded', async () => {
  const service = new Service({ seed: seedPeople })
  const [{ id: orgId, addressId, inviteCode }] = service.store.orgs
  const ask = askAs(service, '13800000001')
  const award = async () => (await ask('/storageOrg/getAwardNum', { orgId })).num
  const before = await award()
  const founding = { name: '新机构', logoLink: '/logo.png', addressId, number: '' }
  const found = async (invitationCode: string) => {
    const { id } = await ask('/organization/create', { ...founding, invitationCode })
    return (await ask('/organization/hasBeenInvited', { orgId: id })).invitationCode
  }
  // This code is accepted without belonging to an institution, so the new one is founded with no
  // inviter.
  expect(await found('00000000')).toBeUndefined()
  expect(await found(inviteCode)).toBe(inviteCode)
  // The first reading was taken before both foundings, so the whole rise of 5 comes from the one
  // that named an inviter.
  expect(await award()).toBe(before + 5)
})
