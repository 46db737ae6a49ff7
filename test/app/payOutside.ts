import { vi } from 'vitest'
import { pay } from '#service/outside/paymentProviders'
import { deliveryTime } from '#service/rules/mall/orders'
import type { Service } from '#service/service'

/** Pays the latest order of the mall, and lets the time pass until it is delivered. */
export function payOutside(service: Service) {
  const order = [...service.store.orders].at(-1)!
  pay(service, order)
  vi.setSystemTime(Date.now() + deliveryTime)
  return order
}
