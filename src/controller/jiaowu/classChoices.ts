/*
 * Loads the venues and the teachers that a new class can choose from, each with its own failure
 * flag and reload; the teachers can also be searched by name.
 */
import { computed, ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** The places where a new class can be held. */
export function useVenues() {
  const { value, hasFailed, load } = useLoaded(() =>
    req('/classroom/getappointdateorgclassroomwithclasses', {
      orgId: getLogin.orgId,
      page: '1',
      num: '5000',
    }),
  )
  return { venues: computed(() => value.value?.classroomWithClassesList), hasFailed, load }
}

/** The teachers who can have a new class. */
export function useTeachers(mainTeachId: Id) {
  const name = ref('')
  // The main teacher is asked for by id while no name is typed. During a search that list is
  // empty, so he gets no special place.
  const { value, hasFailed, load } = useLoaded(() =>
    req('/orgteacher/orgteacherforselect', {
      orgId: getLogin.orgId,
      type: '教学老师',
      name: name.value,
      deleteTeacherIdList: [],
      teacherIdList: mainTeachId && !name.value ? [mainTeachId] : [],
    }),
  )
  watch(name, load)
  return { name, groups: computed(() => value.value?.teacherForSelectList), hasFailed, load }
}
