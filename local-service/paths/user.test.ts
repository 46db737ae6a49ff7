/*
 * Checks that signing out ends only the ticket that was used: two clients of the same phone start
 * out, one signs out and is refused, the other still gets its data.
 */
import { expect, test } from 'vitest'
import { askAs } from '../../test/service/askAs'
import { seedPeople } from '../seed/people'
import { Service } from '../service'

test('a ticket ends with its sign-out; that of another phone goes on', async () => {
  const service = new Service({ seed: seedPeople })
  const [ask, askElsewhere] = [askAs(service, '13800000001'), askAs(service, '13800000001')]
  await ask('/user/logout', {})
  expect(await ask('/subject/getsubject', {})).toEqual({ message: '登录已失效' })
  expect(await askElsewhere('/subject/getsubject', {})).toHaveProperty('selectSubject')
})
