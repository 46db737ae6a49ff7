/*
 * Checks who may read and who may change an address, through the same paths the app calls. The
 * first test runs a table of owners and callers, each against a fresh service; the second looks at
 * the sample data.
 */
import { expect, test } from 'vitest'
import { memberNamed } from '../../test/schools/staff'
import { askAs } from '../../test/service/askAs'
import { seed } from '../seed'
import { seedPeople } from '../seed/people'
import { Service } from '../service'

const [headmaster, teacher, stranger] = ['13800000001', '13800000003', '13800000005']
const address = {
  ...{ province: '湖北省', city: '武汉市', area: '洪山区', districtId: null, lifeareaId: null },
  ...{ lifeareaName: '关山大道 1 号', lifeareaInfo: '', streetInfo: '' },
  ...{ realnessTag: true, coordinateX: '', coordinateY: '' },
}

// The columns are owner, caller, may read, may change. The last row expects a teacher both to read
// and to change an address that the headmaster created.
test.each([
  ['the institution', headmaster, true, true],
  ['the institution', teacher, true, false],
  ['the institution', stranger, false, false],
  [stranger, stranger, true, true],
  [stranger, headmaster, false, false],
  [headmaster, teacher, true, true],
])('an address of %s, asked for by %s: read %s, changed %s', async (owner, phone, mayRead, mayChange) => {
  const service = new Service({ seed: seedPeople })
  const [org] = service.store.orgs
  // The institution has an address from the seed; any other owner first creates one, so that it
  // belongs to them.
  const { addressId: id } =
    owner === 'the institution' ? org : await askAs(service, owner)('/address/createdetail', { ...address, id: null })
  const ask = askAs(service, phone)
  expect('addressDetail' in (await ask('/address/getdetail', { id }))).toBe(mayRead)
  await ask('/address/updatedetail', { ...address, id, lifeareaName: '别处' })
  // Looks into the store and not at the answer, so a refusal that had changed the record all the
  // same would fail here.
  expect(service.store.addresses.get(id)!.lifeareaName === '别处').toBe(mayChange)

  // Naming an address for a new institution must need the right to read it; otherwise its id alone
  // would be enough to use it.
  const copying = { name: '新机构', logoLink: '/logo.png', addressId: id, number: '', invitationCode: '00000000' }
  expect('id' in (await ask('/organization/create', copying))).toBe(mayRead)
})

test('each sample school and teacher has an address of their own, and that of one who left can still be read', async () => {
  const service = new Service({ seed })
  const { orgs, teachers } = service.store
  const ids = [...orgs, ...teachers].map(({ addressId }) => addressId)
  expect(new Set(ids).size).toBe(ids.length)

  const id = teachers.get(memberNamed(service.store, '叶舒').teacherId)!.addressId
  const ask = askAs(service, headmaster)
  expect(await ask('/address/getdetail', { id })).toHaveProperty('addressDetail')
  // The headmaster can read this address but not change it.
  expect(await ask('/address/updatedetail', { ...address, id })).toHaveProperty('errorMsg')
})
