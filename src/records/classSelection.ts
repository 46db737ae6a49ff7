import type { ClassRow } from './classInfo'
import type { Id } from './id'

/** A student whose parents have selected a class online. */
export interface SelectedStudent {
  name: string
  sex: string
  age?: number
  /** When it was selected. */
  dateTime: string
}

export interface PayingStudent extends SelectedStudent {
  /** The online payment. */
  writeoffId: Id
  price: string
}

type Shown = 'id' | 'name' | 'imgUrl' | 'courseName' | 'courseType' | 'age' | 'courseNum' | 'room' | 'mainTeach'

/** A class that parents can select online. */
export interface SelectableClass extends Pick<ClassRow, Shown | 'classTime' | 'courseTime' | 'time'> {
  /** The number of places. */
  stuNum?: number | string
  classModel: '按周排课' | '按日期排课'
  classhourList?: string[]
  stuList: { id: Id }[]
  noWriteoffStuList: PayingStudent[]
  manualWriteoffStuList: PayingStudent[]
  noneedWriteoffStuList: SelectedStudent[]
  signWriteoffStuList: PayingStudent[]
}

/** A selection that is paid and waits for its write-off. */
export interface WaitingSelection extends PayingStudent {
  classhourNum: number | ''
  validTime: string
  time: number
  courseName: string
  /** `dateTime`: slots such as "10:00-11:00 周一、 周三", separated by "|". */
  selClassList?: { name: string; age: string; dateTime: string }[]
}
