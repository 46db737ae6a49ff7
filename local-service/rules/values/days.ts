/** The local service reckons with the app's own calendar. */
export * from '@/service/values/days'
export { dateToStr as dayOf } from '@/service/values/days'
