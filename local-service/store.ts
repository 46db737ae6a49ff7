import type {
  Address,
  Charge,
  Class,
  ClassHour,
  ClassStudent,
  Course,
  Enrollment,
  Id,
  Media,
  Order,
  Org,
  OrgTeacher,
  Parent,
  PriceStandard,
  Room,
  Student,
  StudentAttendance,
  Teacher,
  TeacherAttendance,
  User,
  Work,
} from './records'

/** The records of one kind, in the order in which they came. */
export class Table<Row extends { id: Id }> implements Iterable<Row> {
  #rows = new Map<Id, Row>()
  /** By field and value, as they were asked for since the last change. */
  #groups = new Map<keyof Row, Map<unknown, Row[]>>()

  constructor(private nextId: () => Id) {}

  add(row: Omit<Row, 'id'> & { id?: Id }): Row {
    const added = { ...row, id: row.id ?? this.nextId() } as Row
    this.#rows.set(added.id, added)
    this.#groups.clear()
    return added
  }

  /** The id may come as a text. */
  get(id: unknown): Row | undefined {
    return this.#rows.get(Number(id))
  }

  remove(id: unknown): boolean {
    this.#groups.clear()
    return this.#rows.delete(Number(id))
  }

  /** The rows with a value in a field; quick for long lists. Such a field is changed by adding the row anew. */
  where<Field extends keyof Row>(field: Field, value: Row[Field]): readonly Row[] {
    let groups = this.#groups.get(field)
    if (!groups) {
      groups = new Map()
      for (const row of this) {
        const group = groups.get(row[field])
        if (group) group.push(row)
        else groups.set(row[field], [row])
      }
      this.#groups.set(field, groups)
    }
    return groups.get(value) ?? []
  }

  find(test: (row: Row) => boolean): Row | undefined {
    for (const row of this) if (test(row)) return row
  }

  filter(test: (row: Row) => boolean): Row[] {
    return [...this].filter(test)
  }

  [Symbol.iterator]() {
    return this.#rows.values()
  }
}

export class Store {
  #lastId = 1000
  #table = <Row extends { id: Id }>() => new Table<Row>(() => ++this.#lastId)

  users = this.#table<User>()
  addresses = this.#table<Address>()
  orgs = this.#table<Org>()
  teachers = this.#table<Teacher>()
  orgTeachers = this.#table<OrgTeacher>()
  rooms = this.#table<Room>()
  priceStandards = this.#table<PriceStandard>()
  courses = this.#table<Course>()
  classes = this.#table<Class>()
  classHours = this.#table<ClassHour>()
  teacherAttendance = this.#table<TeacherAttendance>()
  students = this.#table<Student>()
  enrollments = this.#table<Enrollment>()
  parents = this.#table<Parent>()
  charges = this.#table<Charge>()
  classStudents = this.#table<ClassStudent>()
  studentAttendance = this.#table<StudentAttendance>()
  works = this.#table<Work>()
  medias = this.#table<Media>()
  /** Files that may be uploaded and aren't registered yet. */
  reservedMedias = this.#table<Media>()
  orders = this.#table<Order>()

  /** An id for a record that lies inside another. */
  newId = () => ++this.#lastId
}
