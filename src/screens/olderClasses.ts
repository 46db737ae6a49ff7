import type { Id } from '@/records/id'
import type { ChosenCourse, SubjectPath } from './pickers'

declare module '@/app/screens' {
  interface Screens {
    /** On a return: what the subject picker has left, or the course that a class was created for. */
    'my.coursemanagement': { inputs: { subjects?: SubjectPath; createdFor?: ChosenCourse } }
    opensubject: { inputs: { subjects?: SubjectPath } }
    /** The class of a `student` who is being taken in isn't created: its form goes to `TU422insertcomrecord`. */
    openclass: { inputs: { course?: ChosenCourse; student?: { stuId?: Id; stuName: string } } }
  }
}
