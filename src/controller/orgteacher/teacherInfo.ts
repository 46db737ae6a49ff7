/*
 * Loads a teacher together with the viewer's own grant and derives from both which switches can be
 * turned and whether a dismissal is offered. A turned switch is shown at once, sent, and then
 * replaced by the grant in the reply. A dismissal loads everything before the question and again
 * after the change, as posts may move to the viewer.
 */
import { computed, ref } from 'vue'
import { ask, backTo, go, useGoBack, useScreen } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { Grant } from '@/records/orgTeacher'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { keyPosts } from '@/service/session/keyPosts'
import { loadGrant, type Tag } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { permissionMatrix } from './teacherInfo/permissionMatrix'

export const tabs = ['基本信息', '教学信息', '权限设置'] as const

/**
 * The executive post is asked about first, so a teacher who is also a supervisor gets that
 * question alone.
 */
function dismissalQuestion(grant: Grant): string {
  if (grant.ceo_tag) return '一旦将执行校长设为离职，执行校长岗位将移交给您。您确定将老师设为离职嘛？'
  if (grant.salesleader_tag || grant.traceleader_tag) {
    return '一旦将主管老师设为离职，其主管岗位将移交给您。您确定将老师设为离职嘛？'
  }
  return '您确定将该老师设为离职嘛？'
}

/** One teacher of the institution: who they are, what they teach, and what they may do. */
export function teacherInfoController() {
  const { orgTeacherId } = useScreen('teacherInfo').inputs
  const isOwn = isSame(orgTeacherId, getLogin.orgTeacherId)
  const tab = ref<(typeof tabs)[number]>('权限设置')
  // Leads to the list of teachers, whichever screen opened this one.
  useGoBack(() => backTo('teachAdmin'))

  const {
    value: teacher,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const asked = req('/orgteacher/getteacherdetailinfobyorgteacherid', { orgTeacherId })
      // Both requests run side by side, and the failure of either fails the load. The result is
      // the first reply; the second is awaited so that the viewer's rights are current when the
      // matrix is shown.
      return (await Promise.all([asked, loadGrant()]))[0].newTeacherDetailInfo
    },
    { onEveryEntry: true },
  )
  const grant = computed(() => teacher.value?.grant ?? {})
  const matrix = computed(() =>
    permissionMatrix({
      viewed: grant.value,
      viewer: getLogin.roleList || {},
      isDismissed: !!teacher.value?.dismissTag,
      isOwn,
    }),
  )

  /** A switch that was turned, until the service has answered. */
  const turned = ref<Grant>({})
  // A turned switch outweighs the stored grant. The ?? matters: a switch turned off is false and
  // must not fall back to a stored true.
  const isOn = (tag: Tag) => turned.value[tag] ?? !!grant.value[tag]

  // Sends just the one tag that was turned. If the service refuses, the grant stays as it was, and
  // the error goes on to the caller.
  async function sendRequest(tag: Tag, isHeld: boolean) {
    const { id: userId, orgId } = getLogin
    turned.value = { [tag]: isHeld }
    try {
      const params = { userId, orgId, orgTeacherId, grant: turned.value }
      const reply = await change('/grant/updatebyorgidanduseridfororgteacher', params)
      const posts = Object.fromEntries(keyPosts.map((post) => [post.tag, !!grant.value[post.tag]]))
      // The key posts are carried over from the grant held so far and outweigh the reply, so
      // switching a right neither gives nor takes a post here.
      teacher.value!.grant = { ...reply.grant, ...posts }
    } finally {
      // Cleared after the new grant is in place, so the switch doesn't jump back in between. After
      // a failure this is what turns it back.
      turned.value = {}
    }
    // Replaces the viewer's rights instead of merging, so a right missing from the reply is gone
    // as well. The copy keeps the two objects apart.
    if (isOwn) getLogin.roleList = { ...grant.value }
  }

  /** The posts of who is dismissed come to the viewer, whose grant is loaded with the teacher. */
  async function setDismissed(dismissTag: boolean) {
    // A colleague may have given him a post since.
    await load()
    // After a failed load the grant may be outdated, and the question could name the wrong post.
    if (hasFailed.value) return
    if (!(await confirmAlert(dismissTag ? dismissalQuestion(grant.value) : '您确定将该老师设为在职嘛？'))) return
    await change('/orgteacher/setorgteacherdismissornot', { orgTeacherId, dismissTag })
    // Brings the new state of the teacher and any post that has passed to the viewer.
    await load()
  }

  return {
    ...{ tab, teacher, hasFailed, load, grant, matrix, isOn, sendRequest, setDismissed },
    edit: () => go('TU123ChangeTeaInfo', { teacherId: teacher.value!.teacherId, orgteacherId: orgTeacherId }),
    openClass: (classId: Id) => ask('updateClass', { classId }),
    handOver: () => go('jobHandover', { teachId: orgTeacherId }),
  }
}
