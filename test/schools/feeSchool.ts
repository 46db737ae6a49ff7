/*
 * Sets up a signed-in app whose store holds a student, a course with its own price standard and a
 * class, and hands back their ids with the means to add and read charges. The records go in after
 * the app has opened on a blank screen, and the standard comes before the course and the course
 * before the class, as each needs the id of the one before. Charges and paid sums are read from
 * the store on each call, so they show what a test has changed since.
 */
import type { Charge, PricePack } from '#service/records/index'
import { paidOf } from '#service/rules/fees/chargeStates'
import { loadWriteoff } from '@/component/fees/startWriteoff'
import { type Account, openApp } from '../app/openApp'
import { aCharge, aClass, aCourse, aStandard, aStudent } from './builders'

/**
 * Ids count from 1, and what the test gives comes last and so wins: `[{}, { price: '500' }]` makes
 * pack 1 at 1000 and pack 2 at 500.
 */
const pack = (given: Partial<PricePack>, index: number): PricePack => ({
  id: index + 1,
  name: '十二课时包',
  buyNum: 10,
  giveNum: 2,
  originalPrice: '1200',
  price: '1000',
  validTime: '3月',
  leaveNum: '不限次数',
  stuPayLimit: '不限',
  hasMaterialCost: false,
  hasSee: true,
  remarks: '',
  ...given,
})

/** The app, signed in, with the student 测小雨 and the course 陶艺, which has the class 陶艺一班 and the given packs. */
export async function openFeeSchool(packs: Partial<PricePack>[] = [{}], as: Account = 'headmaster') {
  const app = await openApp('blank', { as })
  const { store } = app.service
  const enrollId = aStudent(store, '测小雨', '13977770000').id
  const { id: courseId, spendId } = aCourse(store, {
    name: '陶艺',
    spendId: aStandard(store, { pricePack: packs.map(pack) }).id,
  })
  const [{ id: teacherId }] = store.orgTeachers
  const classId = aClass(store, { courseId, mainTeachId: teacherId, name: '陶艺一班', endDate: '2027/06/26' }).id
  const charges = () => store.charges.where('enrollId', enrollId)
  return {
    app,
    store,
    enrollId,
    courseId,
    classId,
    teacherId,
    priceStandardId: spendId,
    charges,
    /** In cents, charge by charge. */
    paid: () => charges().map((charge) => paidOf(store, charge)),
    aCharge: (given: Partial<Charge> & { paidCents?: number } = {}) =>
      aCharge(store, { enrollId, courseId, name: '陶艺旧费用', salesmanId: teacherId, ...given }),
    /** The latest payment of a parent, as a write-off takes it. */
    latestPayment() {
      // The payment stored last; there must be one. Cents become yuan here: 50,000 gives 500.
      const { id, paySource, cashFlowId } = [...store.onlinePayments].at(-1)!
      return loadWriteoff(id, paySource, store.cashFlow.get(cashFlowId)!.cents / 100)
    },
    field: (placeholder: string) => app.find(placeholder) as HTMLInputElement,
  }
}
