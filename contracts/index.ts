/** Every path of the remote service, by type alone: the app carries no script of them. */

import type * as v from 'valibot'

// One line for each file, in the order of the alphabet.
// biome-ignore format: a list that is easy to add to
type All =
  & typeof import('./address').default
  & typeof import('./adjustClassHour').default
  & typeof import('./admin/expenses').default
  & typeof import('./admin/export').default
  & typeof import('./admin/finance').default
  & typeof import('./admin/manual').default
  & typeof import('./admin/handover').default
  & typeof import('./areaadmin').default
  & typeof import('./birthMedia').default
  & typeof import('./charge/cards').default
  & typeof import('./charge/editors').default
  & typeof import('./charge/intake').default
  & typeof import('./chargeclasses').default
  & typeof import('./chargeTryClsh').default
  & typeof import('./classauxteacher').default
  & typeof import('./classes').default
  & typeof import('./classes/choices').default
  & typeof import('./classes/older').default
  & typeof import('./classes/transfers').default
  & typeof import('./classhour').default
  & typeof import('./classhour/counts').default
  & typeof import('./classhour/attendance').default
  & typeof import('./classhour/older').default
  & typeof import('./classhour/teaching').default
  & typeof import('./classhour/transfers').default
  & typeof import('./classhourmedia').default
  & typeof import('./classhourstudent/attendance').default
  & typeof import('./classhourstudent/inClass').default
  & typeof import('./classhourstudent/transfers').default
  & typeof import('./classhourstudent/works').default
  & typeof import('./classhourteacher').default
  & typeof import('./classMessages').default
  & typeof import('./classroom').default
  & typeof import('./classstudent').default
  & typeof import('./classstudent/calendar').default
  & typeof import('./course').default
  & typeof import('./course/older').default
  & typeof import('./enroll/birthdays').default
  & typeof import('./enroll/classChoices').default
  & typeof import('./enroll/enrolment').default
  & typeof import('./enroll/intake').default
  & typeof import('./enroll/parents').default
  & typeof import('./enroll/profile').default
  & typeof import('./enroll/record').default
  & typeof import('./enroll/trials').default
  & typeof import('./enrollaudition').default
  & typeof import('./enrollfm').default
  & typeof import('./file').default
  & typeof import('./fileUpload').default
  & typeof import('./geOrg').default
  & typeof import('./geOrgSceneApply').default
  & typeof import('./grant').default
  & typeof import('./headquarters').default
  & typeof import('./headquarters/brands').default
  & typeof import('./homepage/feed').default
  & typeof import('./homepage/questions').default
  & typeof import('./homepage/reactions').default
  & typeof import('./homework').default
  & typeof import('./intents').default
  & typeof import('./jiaowu/attendance').default
  & typeof import('./jiaowu/classes').default
  & typeof import('./jiaowu/courses').default
  & typeof import('./jiaowu/records').default
  & typeof import('./jiaowu/statistics').default
  & typeof import('./jiaowu/teaching').default
  & typeof import('./jiaowu/transfers').default
  & typeof import('./jigou').default
  & typeof import('./kaoJi').default
  & typeof import('./leagueAdvertisement').default
  & typeof import('./match/centre').default
  & typeof import('./match/enrolments').default
  & typeof import('./mediaIsArchive').default
  & typeof import('./miniWeb').default
  & typeof import('./my').default
  & typeof import('./newEnroll/followUp').default
  & typeof import('./newEnroll/inReading').default
  & typeof import('./newEnroll/leads').default
  & typeof import('./newEnroll/trials').default
  & typeof import('./newEnroll/wizards').default
  & typeof import('./notification/familyNews').default
  & typeof import('./notification/messages').default
  & typeof import('./notification/notices').default
  & typeof import('./notification/switches').default
  & typeof import('./notification/update').default
  & typeof import('./orders').default
  & typeof import('./organization').default
  & typeof import('./organization/membership').default
  & typeof import('./organization/profile').default
  & typeof import('./organization/referrals').default
  & typeof import('./orgmedia/publicity').default
  & typeof import('./orgmedia/album').default
  & typeof import('./orgteacher/handover').default
  & typeof import('./orgteacher/members').default
  & typeof import('./orgteacher/profile').default
  & typeof import('./payment').default
  & typeof import('./paymentEnroll').default
  & typeof import('./pricestandard').default
  & typeof import('./QRCode').default
  & typeof import('./receiveCode').default
  & typeof import('./reviews').default
  & typeof import('./revisitTask').default
  & typeof import('./selClass').default
  & typeof import('./storage').default
  & typeof import('./storageOrg/awards').default
  & typeof import('./storageOrg/quotas').default
  & typeof import('./student').default
  & typeof import('./subject').default
  & typeof import('./teacher').default
  & typeof import('./teacher/profile').default
  & typeof import('./teacherexperience').default
  & typeof import('./tryClshPackage').default
  & typeof import('./user').default
  & typeof import('./user/complaints').default
  & typeof import('./userShareLink').default
  & typeof import('./vercode').default

/**
 * Gathers the intersection under one name, which the types below look paths up in. A path can be
 * used through them only if its file is listed in `All`. If two listed files declare the same
 * path, their declarations are intersected, not replaced: a value must then satisfy both, and two
 * different kinds would leave nothing that fits. Extending works because each part is an object
 * type with known keys.
 */
export interface Paths extends All {}

/**
 * The union of the literal path texts, such as '/grant/setPost', so a misspelt path fails to
 * compile where a `Path` is expected.
 */
export type Path = keyof Paths
/**
 * Maps each path to itself if its kind fits and to `never` otherwise; indexing the result with
 * `Path` then collects the values into a union, from which `never` drops out. With `'set' |
 * 'add'`, a path of kind 'add' is kept and one of kind 'read' vanishes. The kinds must stay
 * literal types: one widened to `string` would extend none of the kinds asked for, and its path
 * would be missing from the lists below without an error here.
 */
type PathThat<Kind> = { [P in Path]: Paths[P]['kind'] extends Kind ? P : never }[Path]
/**
 * Paths of kind 'read' alone; a path that changes something doesn't fit where this type is asked
 * for.
 */
export type ReadPath = PathThat<'read'>
/**
 * Takes both writing kinds, so code that accepts a `WritePath` must cope with adding as well as
 * setting.
 */
export type WritePath = PathThat<'set' | 'add'>
/**
 * A subset of `WritePath`: each of these can be passed where a `WritePath` is expected, but not
 * the other way round.
 */
export type AddingPath = PathThat<'add'>

/** What the app sends. */
export type ParamsOf<P extends Path> = v.InferInput<Paths[P]['params']>
/** What an action of the local service gets. */
export type ReceivedOf<P extends Path> = v.InferOutput<Paths[P]['params']>
/**
 * The reply's type sits at index 0 of `reply`. `NonNullable` removes null and undefined from
 * `reply` itself, without which the index wouldn't compile if it may be absent. It is applied
 * before the index, so a null that belongs to the entry at 0 stays, and callers must still handle
 * it.
 */
export type ReplyOf<P extends Path> = NonNullable<Paths[P]['reply']>[0]
