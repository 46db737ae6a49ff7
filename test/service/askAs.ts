import type { Service } from '#service/service'

/** Gives the means to send requests to a service without the app, as the user with the phone number. */
export function askAs(service: Service, phone: string) {
  const ticket = service.signIn(service.store.users.find((user) => user.phone === phone)!)
  return async (path: string, params: object) => (await service.answer(path, params, ticket))!.body as any
}
