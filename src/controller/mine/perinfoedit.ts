/*
 * Shows the teacher's profile and opens an editor for each row. Most editors end in `holdinfo`,
 * which merges one change into a freshly read profile, sends the whole of it and shows what the
 * service returns. The rows never take a value straight from an editor, so a refused change leaves
 * them as they were. Experiences are the exception: they are handed to a screen of their own.
 */
import { ask, askAndSave } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { pickFramedPhoto } from '@/component/media/pickPhoto'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import { type ExperienceKind, type OwnProfile, studentQuantities } from '@/records/ownProfile'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { storePhoto } from '@/service/remote/storePhoto'
import { loadTeacherProfile } from '@/service/session/profile'
import { teacherinfo } from '@/service/session/user'
import { dateOf } from './moments'

/** What the side menu shows too. */
const sharedFields = ['portraitLink', 'teacherName', 'teacherAliasname'] as const

/** The teacher's own profile. Each change is saved at once, and the rows show only what is stored. */
export function PerInfoEditCtrl() {
  const { id: userId, orgId } = getLogin
  // Used for loading and again before each save, so both work on the same record.
  const askProfile = async () => (await req('/teacher/getteacherinfobyuseridandorgid', { userId, orgId })).teacherInfo
  const {
    value: teacherInfo,
    hasFailed,
    load: getinfo,
  } = useLoaded(
    async () => {
      const stored = await askProfile()
      // The side menu keeps its own copy of these fields, which is loaded again only when one
      // differs. A missing field counts as an empty text, or it would differ each time.
      if (sharedFields.some((field) => teacherinfo[field] !== (stored[field] ?? ''))) await loadTeacherProfile(orgId)
      return stored
    },
    { shows: ['teachers'] },
  )

  async function holdinfo(changes: Partial<OwnProfile>) {
    // The update takes the whole profile. Reading it again keeps changes made elsewhere since the
    // screen was loaded, and `changes` comes last so that it wins.
    const wanted = { ...(await askProfile()), ...changes }
    // The service may give these dates as milliseconds or as texts, and a picker gives a `Date`.
    // All are sent as a `Date`, or as null where there is none.
    const dates = { teacherBirthday: dateOf(wanted.teacherBirthday), employmentDate: dateOf(wanted.employmentDate) }
    const params = { teacherInfo: { ...wanted, ...dates } }
    teacherInfo.value = (await change('/teacher/updateteacherinfo', params)).teacherInfo
  }

  async function show() {
    const frame = { cutType: 0, cutWidth: 1, cutHeigth: 1 } as const
    const picked = await pickFramedPhoto('我的头像', frame, { width: 800, height: 800 })
    // Handed over as a function so that a retry can run the whole save again, including the fresh
    // read, with the photo already picked. Without a photo nothing is sent.
    if (picked) await storePhoto(() => holdinfo({ portraitLink: picked.photo.url }))
  }

  const onpenOnline = (field: 'teacherName' | 'teacherAliasname' | 'personalSignature', title: string) =>
    editText({
      title,
      value: teacherInfo.value![field],
      // A returned text is the problem to show, and undefined means accepted. The limit counts
      // after trimming: 20 characters pass, 21 do not. Only the signature may be empty. A failed
      // save rejects, which keeps the editor open.
      async check(typed, putBack) {
        const text = typed.trim()
        const isMissing = !text && field !== 'personalSignature'
        if (isMissing || text.length > 20) {
          putBack()
          return isMissing ? `请输入${title}` : '字数请不要超过20字'
        }
        await holdinfo({ [field]: text })
      },
    })

  // The limit is 2000 characters, or the length of the stored text if that is longer: one of 2300
  // can still be edited without being cut.
  const editLongText = (field: 'selfIntroduction' | 'goodStudentExampleList', title: string) =>
    editText({
      title,
      heading: `${title}编辑`,
      buttons: ['取消', '保存'],
      kind: 'textarea',
      max: Math.max(2000, teacherInfo.value![field]?.length ?? 0),
      value: teacherInfo.value![field],
      check: (text) => holdinfo({ [field]: text }).then(() => undefined),
    })

  async function changeSex() {
    const sex = await chooseOption('性别', ['男', '女'])
    // `teacherSex` is a boolean, true for 男. Closing the sheet without a choice saves nothing.
    if (sex) await holdinfo({ teacherSex: sex === '男' })
  }

  async function chooseDate(field: 'teacherBirthday' | 'employmentDate', title: string) {
    // Neither a birthday nor a start of employment may lie in the future, so the wheel ends today.
    const day = await chooseOnWheel({ title, kind: 'date', value: dateOf(teacherInfo.value![field]), max: new Date() })
    if (day) await holdinfo({ [field]: day })
  }

  /** The stored address can be the institution's too, so what is entered is a new one. */
  function chooseAddress(kind: 'address' | 'teachingAddress') {
    // The kind builds the field names: `address` reads `addressId` and `addressInfo`. The id and
    // the text are saved together below, so they cannot drift apart.
    const { [`${kind}Id` as const]: addressId, [`${kind}Info` as const]: addressName } = teacherInfo.value!
    return askAndSave('GU23AddressEdit', { addressId, addressName, isForeign: true }, (chosen) =>
      holdinfo({ [`${kind}Id`]: chosen.addressId, [`${kind}Info`]: chosen.addressName }),
    )
  }

  // Only passes the list on. The other screen does the saving, so nothing goes through `holdinfo`
  // here.
  const onpenExperienceList = (type: ExperienceKind) =>
    ask('experienceedit', { type, experienceList: teacherInfo.value![`${type}ExperienceList`] })

  async function changestudentQtyManualType() {
    const chosen = await chooseOption('设置学员数量', studentQuantities)
    // The position in `studentQuantities` is what gets stored, so reordering that list would
    // change the meaning of saved profiles. The test is on the text because position 0 is a valid
    // choice.
    if (chosen) await holdinfo({ studentQtyManualType: studentQuantities.indexOf(chosen) })
  }

  return {
    teacherInfo,
    hasFailed,
    getinfo,
    show,
    onpenOnline,
    editLongText,
    changeSex,
    chooseDate,
    chooseAddress,
    onpenExperienceList,
    changestudentQtyManualType,
  }
}
