import { expect, test } from 'vitest'
import { askAs } from '../../test/askAs'
import { aClass } from '../../test/builders'
import { seedPeople } from '../seed/people'
import { Service } from '../service'

test('classes and teachers are found by a part of their name', async () => {
  const service = new Service({ seed: seedPeople })
  const { store } = service
  const [{ id: orgId }, other] = [...store.orgs]
  for (const name of ['周六美术', '周日美术', '街舞']) aClass(store, { orgId, name })
  aClass(store, { orgId: other.id, name: '别处的美术' })
  const ask = askAs(service, '13800000001')
  const find = async (question: object) => {
    const path = '/organization/getorgteacherandclassnamebyorgidandpartname'
    const { teacherAndClassNameList } = await ask(path, { orgId, page: '1', num: '10000', ...question })
    return teacherAndClassNameList.map(({ name }: { name: string }) => name)
  }
  expect(await find({ type: 1, partName: '美术' })).toEqual(['周六美术', '周日美术'])
  expect(await find({ type: 1, partName: '' })).toHaveLength(3)
  expect(await find({ type: 2, partName: '静怡' })).toEqual(['林静怡'])
})
