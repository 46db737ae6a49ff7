/*
 * Creates the sign-ins, teachers and institutions that other seeds look up again by phone or name.
 * A person is built in layers: a user holds the phone and password, a teacher record the name and
 * portrait, and one membership per institution the rights. `addUser` has to come before
 * `addTeacher`, which needs the user's id. Both are exported, so that further staff can be added
 * in the same way.
 */
import { sha1 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import type { Id, Org, OrgTeacher } from '../records'
import type { Store } from '../store'
import type { Sex } from './names'

export const samplePassword = '123456'

export const allTags = [
  'boss_tag',
  'guanli_tag',
  'analysis_tag',
  'gl_finance_tag',
  'salary_tag',
  'jiaowu_tag',
  'jiaowu_all_tag',
  'jw_downloadwork_tag',
  'jiaoxue_tag',
  'attendance_tag',
  'change_classhour_tag',
  'check_stu',
  'jx_kexiao_tag',
  'salesleader_tag',
  'traceleader_tag',
  'zhaosheng_tag',
  'check_enroll',
  'zs_trace_tag',
  'zs_class_tag',
  'zs_exportdata_tag',
  'kebiao_tag',
  'kb_all_tag',
  'kb_class_tag',
]

/** Who can sign in to the sample data, all with the same password. */
export const sampleAccounts = [
  { phone: '13800000001', who: '校长（两家机构）', name: '林静怡', aliasname: '林校长', tags: allTags },
  { phone: '13800000002', who: '教务老师', name: '周敏', aliasname: '周老师', tags: ['jiaowu_all_tag', 'kb_all_tag'] },
  {
    phone: '13800000003',
    who: '教学老师',
    name: '陈一鸣',
    aliasname: '陈老师',
    tags: ['jiaoxue_tag', 'check_stu', 'kb_class_tag'],
  },
  { phone: '13800000004', who: '招生老师', name: '许晴', aliasname: '许老师', tags: ['check_enroll', 'zs_trace_tag'] },
  { phone: '13800000005', who: '已注册，尚未填写个人信息' },
]

/**
 * Gives the hexadecimal SHA-1 of the password's UTF-8 bytes, 40 characters long.
 */
export const digest = (password: string) => bytesToHex(sha1(utf8ToBytes(password)))
/**
 * Worked out once on loading, and shared by every user that `addUser` creates.
 */
const samplePasswordDigest = digest(samplePassword)

/**
 * Given to the second institution only; the first gets an empty list.
 */
const slides = [
  {
    url: '/storage/app/advertisement/1.png',
    countDown: 8,
    switchDown: 3,
    isClick: true,
    jumpRoute: 'recommendedPrize',
  },
  { url: '/storage/app/advertisement/2.png' },
]

/** Drawn faces of women and men. */
const portraits = [
  [1, 2, 4, 6, 8],
  [3, 5, 7],
]

/**
 * What `addTeacher` needs to know of somebody. `sex` is also the index into `portraits`, so it has
 * to be 0 or 1.
 */
interface Person {
  phone: string
  name: string
  aliasname: string
  sex: Sex
  tags: string[]
  isDismissed?: boolean
}

/**
 * Adds only the sign-in. Without a later `addTeacher` the user has no name and belongs to no
 * institution, as the fifth sample account shows.
 */
export const addUser = (store: Store, phone: string) =>
  store.users.add({
    phone,
    pwd: samplePasswordDigest,
    mail: '',
    posterText: '用心陪伴，看见孩子每一天的成长。',
    isIosAuditAccount: false,
  })

/** Gives a user a teacher's record, and a place in the institutions. */
export function addTeacher(store: Store, userId: Id, person: Person, orgs: Org[]): OrgTeacher[] {
  const { phone, name, aliasname, sex, tags, isDismissed = false } = person
  // One record, however many institutions follow. The portrait follows from the user's id, so it
  // stays the same while ids do: id 7 gives 7 % 5 = 2 and 4.png for sex 0, but 7 % 3 = 1 and 5.png
  // for sex 1.
  const teacher = store.teachers.add({
    userId,
    name,
    aliasname,
    sex,
    portraitLink: `/storage/app/headIco/teacher/${portraits[sex][userId % portraits[sex].length]}.png`,
  })
  // The memberships come back in the order of `orgs`, one for each; name, phone and rights are
  // stored on each of them.
  return orgs.map(({ id: orgId }) =>
    store.orgTeachers.add({
      orgId,
      teacherId: teacher.id,
      name,
      aliasname,
      phone,
      tags,
      isDismissed,
      isKaoJiAdmin: false,
    }),
  )
}

/** The sample accounts, and the two institutions that they belong to. */
export function seedPeople(store: Store): Org[] {
  // In the order of `sampleAccounts`, because the loop below pairs user and account by index.
  const users = sampleAccounts.map(({ phone }) => addUser(store, phone))
  const address = store.addresses.add({
    province: '湖北省',
    city: '武汉市',
    area: '洪山区',
    districtId: null,
    lifeareaId: null,
    lifeareaName: '珞喻路 88 号',
    lifeareaInfo: '',
    streetInfo: '',
  })
  // Both share one address record and have the first account as head; the invite codes end in 1
  // and 2.
  const orgs = ['星河艺术培训中心', '星河艺术（光谷校区）'].map((name, index) =>
    store.orgs.add({
      name,
      logoLink: '/storage/app/logo/org.png',
      addressId: address.id,
      number: '02787654321',
      inviteCode: `8800000${index + 1}`,
      headMasterId: users[0].id,
      isOpenPay: true,
      miniWebSite: `/weixin/site.html?org=${index + 1}`,
      posterWebSite: '',
      originTypeList: ['地推活动'],
      advertisement: index === 1 ? slides : [],
    }),
  )
  sampleAccounts.forEach(({ phone, name, aliasname, tags }, index) => {
    // An account without a name keeps its user and gets nothing more.
    if (!name) return
    const sex = name === '陈一鸣' ? 1 : 0
    // Only the first account joins both institutions. The others belong to the first alone, so
    // looking up their phones in the second finds nobody.
    addTeacher(store, users[index].id, { phone, name, aliasname, sex, tags }, index === 0 ? orgs : orgs.slice(0, 1))
  })
  return orgs
}
