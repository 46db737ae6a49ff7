/*
 * Shows and edits a student's enrolments in one round. The background (profile, required items,
 * categories) and the stored enrolments load separately, and shownId selects which enrolment is
 * displayed. Edits go through updatePro, which names the one field being changed; the page doesn't
 * write them into its own copy but shows what is loaded. Works and texts are read again around an
 * edit, so that somebody else's change isn't overwritten unnoticed.
 */
import { computed, ref } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { pickFramedPhoto } from '@/component/media/pickPhoto'
import { viewPictures } from '@/component/media/viewers'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editSharedText } from '@/component/sheets/editSharedText'
import { type EnrollDetail, isUnsubmitted, matchPayTypes } from '@/records/match'
import type { MediaItem } from '@/records/mediaItem'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { storePhoto } from '@/service/remote/storePhoto'
import { isSame } from '@/service/text/listHelpers'
import { checkMust, chooseCategory, chooseParent, editProfile, loadProfile } from './competitor'
import { chooseGuideTeacher } from './guideTeacher'
import { ofRound } from './rounds'

type Update = ParamsOf<'/match/updateEnrollRecord'>

/**
 * Keys double as the field names sent to the server and read from the shown enrolment.
 */
const texts = {
  worksName: { title: '作品名称', max: 15, kind: 'text' },
  worksInfo: { title: '作品介绍', max: 500, kind: 'textarea' },
  remark: { title: '备注', max: 100, kind: 'textarea' },
} as const

/** A student's enrolments of a round, one at a time. Each change is saved at once, and only what is stored is shown. */
export function updateEnrollRecordCtrl() {
  const { inputs } = useScreen('updateEnrollRecord')
  const { id, enrollId } = inputs.enrollRecord
  const ofStudent = { ...ofRound(inputs), enrollId }
  // Starts with the enrolment that was opened and moves when selRecord picks another.
  const shownId = ref(id)

  const background = useLoaded(async () => {
    const [profile, { mustInfo }, { categorys }] = await Promise.all([
      loadProfile(enrollId),
      req('/match/getEnrollCategorys', ofStudent),
      req('/match/getMatchCategorys', ofRound(inputs)),
    ])
    return { profile, mustInfo: mustInfo ?? [], categorys }
  })
  const askRecord = () => req('/match/getEnrollRecord', ofStudent)
  // Kept apart from the background: it depends on matches and students, whereas the background has
  // no such list.
  const stored = useLoaded(askRecord, { shows: ['matches', 'students'] })
  // These are the refs themselves, not their contents, so they stay reactive.
  const [student, record] = [background.value, stored.value]
  // Gives undefined while nothing is loaded or when the enrolment no longer exists; the callers
  // allow for both.
  const shownOf = (categorys?: EnrollDetail[]) => categorys?.find((each) => isSame(each.id, shownId.value))
  const shown = computed(() => shownOf(record.value?.categorys))
  // Asks the server directly and leaves the displayed record untouched, for comparing the two.
  const askShown = async () => shownOf((await askRecord()).categorys)

  // The value holds the new content and updatePros says which field it is for. The enrolment is
  // the one shown at the time of the call.
  async function updatePro(field: Update['updatePros'][0], value: Pick<Update, 'enrollFmId' | 'headImg' | 'category'>) {
    const which = { orgId: getLogin.orgId, matchId: inputs.matchId, enrollId, enrollRecordId: shownId.value }
    await change('/match/updateEnrollRecord', { ...which, ...value, updatePros: [field] })
  }

  async function goTU421stuinfochange() {
    const held = student.value!
    // The profile is replaced first, because checkMust gets the same held object and has to see
    // the edited data.
    held.profile = await editProfile(enrollId)
    await checkMust(held, held.mustInfo)
  }

  async function selFm() {
    const enrollFmId = await chooseParent(student.value!.profile)
    // Choosing the parent already stored sends nothing.
    if (enrollFmId && !isSame(enrollFmId, record.value!.enrollFmId)) await updatePro('enrollFmId', { enrollFmId })
  }

  async function selRecord() {
    // Each option carries its three states, and isOpen marks the ones still to be done: unpaid,
    // not uploaded, not submitted.
    const options = record.value!.categorys.map((entry) => ({
      id: entry.id,
      text: entry.name,
      states: [
        { text: entry.chargeState, isOpen: entry.chargeState === '未缴费' },
        { text: entry.uploadState, isOpen: entry.uploadState === '未上传' },
        { text: entry.submitState, isOpen: isUnsubmitted(entry) },
      ],
    }))
    // A closed sheet keeps the current enrolment.
    shownId.value = (await chooseOption('报名记录', options)) ?? shownId.value
  }

  async function selCategory() {
    const chosen = await chooseCategory(student.value!.categorys)
    // An enrolment's category is stored under its name, hence the field "name".
    if (chosen) await updatePro('name', { category: { name: chosen.name } })
  }

  async function selTeach() {
    const category = await chooseGuideTeacher(shown.value!.teachId)
    // Sends teachId and teachName together, though the update is listed under teachId alone.
    if (category) await updatePro('teachId', { category })
  }

  async function upLoadWork() {
    const { works } = shown.value!
    // An existing work is opened for viewing, not replaced; minusWork has to remove it before
    // another can be picked.
    if (works) return viewPictures([works], 0, { enrollId })
    const unframed = { width: 2000, height: 2000, cutWidth: 0, cutHeigth: 0 }
    const picked = await pickFramedPhoto('作品', { cutType: 2, cutWidth: 1, cutHeigth: 1 }, unframed)
    // The saving step is handed over as a function, so storePhoto decides when it runs.
    if (picked) await storePhoto(() => setWorks(picked.photo))
  }

  // An empty string removes the work. Adding and removing both pass through here and get the same
  // comparison first.
  async function setWorks(works: MediaItem | '') {
    // Turns an empty work into undefined, so that "no work" on both sides compares as equal.
    const pictureOf = (entry?: EnrollDetail) => (entry?.works || undefined)?.mediaId
    // The displayed picture is compared with a fresh one by mediaId. If a parent has uploaded a
    // work meanwhile, undefined meets an id and the difference is noticed.
    refuseIfChanged(pictureOf(shown.value), pictureOf(await askShown()), '作品')
    await updatePro('works', { category: { works } })
  }

  async function selPayType() {
    const payType = await chooseOption('支付方式', matchPayTypes)
    if (payType) await updatePro('payType', { category: { payType } })
  }

  const editField = (field: keyof typeof texts) =>
    editSharedText({
      ...texts[field],
      buttons: ['取消', '确定'],
      value: shown.value![field],
      // Reads the stored text anew, with an empty text standing in for a missing one, while value
      // is what the page displays.
      ask: async () => (await askShown())?.[field] ?? '',
      save: (typed) => updatePro(field, { category: { [field]: typed } }),
    })

  return {
    student,
    record,
    shown,
    readonly: computed(() => !shown.value || !isUnsubmitted(shown.value)),
    hasFailed: computed(() => background.hasFailed.value || stored.hasFailed.value),
    load: () => Promise.all([background.load(), stored.load()]),
    goTU421stuinfochange,
    selFm,
    selRecord,
    selCategory,
    selTeach,
    upLoadWork,
    selPayType,
    editField,
    minusWork: () => setWorks(''),
    // Without a picture nothing is sent, so a head image can be replaced here but not removed.
    setHead: (headImg?: MediaItem | null) => headImg && storePhoto(() => updatePro('headImg', { headImg })),
  }
}
