/*
 * Loads a teacher's profile for display and derives from it the classes and works to be shown. The
 * same loaded record supplies the id that the album needs and that the editor gets beside
 * teacherId, so neither can be opened before loading has succeeded.
 */
import { computed, onActivated, ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** A teacher's public profile. */
export function TU122Controller() {
  const { teacherId } = useScreen('TU122').inputs
  const {
    value: teacher,
    hasFailed,
    load,
  } = useLoaded(
    async () =>
      (await req('/orgteacher/getteacherdetailinfobyorgidandteacherid', { orgId: getLogin.orgId, teacherId }))
        .teacherDetailInfo,
    { onEveryEntry: true },
  )
  const showsFinished = ref(false)
  // Folds the finished classes away again whenever the screen is shown anew, including when it
  // comes back from the cache.
  onActivated(() => {
    showsFinished.value = false
  })
  const classes = computed(() => {
    // The defaults cover the time before loading as well as a profile without these lists, so the
    // result is an array in both cases.
    const { unfinishClassList = [], finishClassList = [] } = teacher.value ?? {}
    return showsFinished.value ? [...unfinishClassList, ...finishClassList] : unfinishClassList
  })

  return {
    teacher,
    hasFailed,
    load,
    classes,
    showsFinished,
    works: computed(() => teacher.value?.newStudentWorkList?.slice(0, 3) ?? []),
    edit: () => go('TU123ChangeTeaInfo', { teacherId, orgteacherId: teacher.value!.orgteacherId }),
    openAlbum: () => go('teacherPhoto', { orgTeacherId: teacher.value!.orgteacherId }),
  }
}
