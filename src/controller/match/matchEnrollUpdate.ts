/*
 * Shows what a parent changed in a competitor's profile and sends back the new values the teacher
 * leaves selected. Each change arrives as one text with the old and new value around changeArrow;
 * ok cuts the new value out and sends it under its original key.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import { changeArrow, competitorFields } from '@/records/match'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/**
 * The wider type allows lookup by any key from the server; an unknown one gets an empty label.
 */
const labels: Record<string, string | undefined> = competitorFields

/** Lets the teacher choose which of a parent's changes to a competitor's profile are taken. */
export function matchEnrollUpdateCtrl() {
  const { inputs, finish } = useScreen('matchEnrollUpdate')
  const { id: enrollRecordId, enrollId } = inputs.enrollRecord
  const which = { orgId: getLogin.orgId, enrollRecordId }

  async function askForChanges() {
    const changes = Object.entries(await req('/match/getEnrollUpdate', which))
    return changes.map(([key, text]) => ({ key, text, label: labels[key] ?? '', isSelected: true }))
  }
  const { value: changes, hasFailed, load } = useLoaded(askForChanges, { fillsForm: true })

  async function ok() {
    // A text without the arrow holds no new value and is left out, even when selected.
    const accepted = changes.value!.filter(({ isSelected, text }) => isSelected && text.includes(changeArrow))
    // Takes what follows the first arrow: "未填写 -> 回族" yields 回族.
    const values = accepted.map(({ key, text }) => [key, text.slice(text.indexOf(changeArrow) + changeArrow.length)])
    // Deselected keys are absent from the request. It is sent even if nothing was accepted, so the
    // enrolment can still leave this step.
    await change('/match/setEnrollUpdate', { ...which, ...Object.fromEntries(values) })
    await finish()
  }

  return { about: useStudentAbout(() => enrollId), changes, hasFailed, load, ok }
}
