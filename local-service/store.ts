/*
 * All records are kept in memory, in one `Table` per kind, and a `Store` holds the tables
 * together. The tables draw new ids from one counter of the store, so an id drawn for one kind
 * isn't drawn again for another. Lookups by id go straight to a map, while lookups by a field go
 * through groups that are built on first use and dropped by the next `add` or `remove`. `copyFrom`
 * fills a store with the records of another, after which the two can change apart.
 */
import type * as Stored from './records'
import type { Id } from './records'

/** Records are plain data; this is several times quicker than `structuredClone`. */
function copyOf<Value>(value: Value): Value {
  // Texts, numbers, null and the like can't be changed in place, so they are shared.
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copyOf) as Value
  // The spread copies one level, and the loop then replaces each field by its own deep copy. Only
  // plain objects and lists survive this: a `Date`, for instance, would come out as an empty
  // object.
  const copy = { ...value }
  for (const field in copy) copy[field] = copyOf(copy[field])
  return copy
}

/** The records of one kind, in the order in which they came. */
export class Table<Row extends { id: Id }> implements Iterable<Row> {
  /**
   * The keys are numbers, which is why lookups convert what they are given.
   */
  #rows = new Map<Id, Row>()
  /** By field and value, as they were asked for since the last change. */
  #groups = new Map<keyof Row, Map<unknown, Row[]>>()

  constructor(private nextId: () => Id) {}

  add(row: Omit<Row, 'id'> & { id?: Id }): Row {
    // The table keeps a new object, not the one passed in, so later changes have to be made to the
    // returned row. Lists and objects inside it are still shared with the caller. An id that is
    // given is kept and doesn't move the counter.
    const added = { ...row, id: row.id ?? this.nextId() } as Row
    // Adding a row under an id that exists replaces the old row and keeps its place in the order.
    this.#rows.set(added.id, added)
    // The groups hold the rows themselves, so they would miss the new row or still show the
    // replaced one.
    this.#groups.clear()
    return added
  }

  /** The id may come as a text. */
  get(id: unknown): Row | undefined {
    // Both 1001 and "1001" find the same row; a text that is no number becomes NaN and finds none.
    return this.#rows.get(Number(id))
  }

  remove(id: unknown): boolean {
    this.#groups.clear()
    // Tells whether there was such a row.
    return this.#rows.delete(Number(id))
  }

  /** The rows with a value in a field; quick for long lists. Such a field is changed by adding the row anew. */
  where<Field extends keyof Row>(field: Field, value: Row[Field]): readonly Row[] {
    // The first question about a field sorts all rows into groups by its value; later ones, for
    // whatever value, need just two map lookups.
    let groups = this.#groups.get(field)
    if (!groups) {
      groups = new Map()
      // Walking in table order keeps each group in the order in which its rows came.
      for (const row of this) {
        const group = groups.get(row[field])
        if (group) group.push(row)
        else groups.set(row[field], [row])
      }
      this.#groups.set(field, groups)
    }
    // Values are compared without conversion, so "5" doesn't find 5, unlike in `get`. The list is
    // the kept group itself, hence readonly: sorting it or adding to it would change later
    // answers.
    return groups.get(value) ?? []
  }

  find(test: (row: Row) => boolean): Row | undefined {
    // Tests row by row and stops at the first that fits, so the earliest wins.
    for (const row of this) if (test(row)) return row
  }

  filter(test: (row: Row) => boolean): Row[] {
    // Gives a new list, which the caller may sort or walk while removing rows from the table.
    return [...this].filter(test)
  }

  [Symbol.iterator]() {
    // This walks the live map: rows added during a loop are visited too.
    return this.#rows.values()
  }
}

export class Store {
  /**
   * Counted up before use, so the first id drawn is 1001.
   */
  #lastId = 1000
  /**
   * This and the counter stand above the tables because fields are set up from top to bottom, and
   * each table below calls it at once. The arrow function binds each table to the counter of its
   * own store.
   */
  #table = <Row extends { id: Id }>() => new Table<Row>(() => ++this.#lastId)

  users = this.#table<Stored.User>()
  addresses = this.#table<Stored.Address>()
  orgs = this.#table<Stored.Org>()
  teachers = this.#table<Stored.Teacher>()
  orgTeachers = this.#table<Stored.OrgTeacher>()
  invitations = this.#table<Stored.Invitation>()
  brands = this.#table<Stored.Brand>()
  brandApplications = this.#table<Stored.BrandApplication>()
  rooms = this.#table<Stored.Room>()
  priceStandards = this.#table<Stored.PriceStandard>()
  courses = this.#table<Stored.Course>()
  classes = this.#table<Stored.Class>()
  classHours = this.#table<Stored.ClassHour>()
  teacherAttendance = this.#table<Stored.TeacherAttendance>()
  students = this.#table<Stored.Student>()
  enrollments = this.#table<Stored.Enrollment>()
  parents = this.#table<Stored.Parent>()
  studentLabels = this.#table<Stored.StudentLabel>()
  runOffTags = this.#table<Stored.RunOffTag>()
  courseIntents = this.#table<Stored.CourseIntent>()
  followUps = this.#table<Stored.FollowUp>()
  followTasks = this.#table<Stored.FollowTask>()
  charges = this.#table<Stored.Charge>()
  chargeLogs = this.#table<Stored.ChargeLog>()
  chargeLabels = this.#table<Stored.ChargeLabel>()
  renewalReminders = this.#table<Stored.RenewalReminder>()
  otherPrices = this.#table<Stored.OtherPrice>()
  trialPacks = this.#table<Stored.TrialPack>()
  trialCharges = this.#table<Stored.TrialCharge>()
  cashFlow = this.#table<Stored.CashFlowEntry>()
  payCodes = this.#table<Stored.PayCode>()
  payCodeRules = this.#table<Stored.PayCodeRules>()
  onlinePayments = this.#table<Stored.OnlinePayment>()
  classStudents = this.#table<Stored.ClassStudent>()
  studentAttendance = this.#table<Stored.StudentAttendance>()
  classHourFiles = this.#table<Stored.ClassHourFile>()
  lessonPreviews = this.#table<Stored.LessonPreview>()
  works = this.#table<Stored.Work>()
  phraseGroups = this.#table<Stored.PhraseGroup>()
  studentRatings = this.#table<Stored.StudentRating>()
  dynamics = this.#table<Stored.Dynamic>()
  likes = this.#table<Stored.Like>()
  remarks = this.#table<Stored.Remark>()
  recordShares = this.#table<Stored.RecordShare>()
  classMessages = this.#table<Stored.ClassMessage>()
  homework = this.#table<Stored.Homework>()
  handIns = this.#table<Stored.HandIn>()
  coursePacks = this.#table<Stored.CoursePack>()
  headquartersCourses = this.#table<Stored.HeadquartersCourse>()
  headquartersLessons = this.#table<Stored.HeadquartersLesson>()
  medias = this.#table<Stored.Media>()
  /** Files that may be uploaded and aren't registered yet. */
  reservedMedias = this.#table<Stored.Media>()
  messages = this.#table<Stored.Message>()
  notices = this.#table<Stored.Notice>()
  birthdayCards = this.#table<Stored.BirthdayCard>()
  activities = this.#table<Stored.Activity>()
  activityEntries = this.#table<Stored.ActivityEntry>()
  artShows = this.#table<Stored.ArtShow>()
  examOffices = this.#table<Stored.ExamOffice>()
  examSites = this.#table<Stored.ExamSite>()
  examSessions = this.#table<Stored.ExamSession>()
  examCandidates = this.#table<Stored.ExamCandidate>()
  mails = this.#table<Stored.Mail>()
  matches = this.#table<Stored.Match>()
  matchApplications = this.#table<Stored.MatchApplication>()
  matchLinks = this.#table<Stored.MatchLink>()
  matchEntries = this.#table<Stored.MatchEntry>()
  complaints = this.#table<Stored.Complaint>()
  typedQuestions = this.#table<Stored.TypedQuestion>()
  manual = this.#table<Stored.ManualEntry>()
  releaseNotes = this.#table<Stored.ReleaseNote>()
  packs = this.#table<Stored.Pack>()
  spaceOffers = this.#table<Stored.SpaceOffer>()
  goodsActivities = this.#table<Stored.GoodsActivity>()
  orders = this.#table<Stored.Order>()
  quotaGifts = this.#table<Stored.QuotaGift>()
  freePeriods = this.#table<Stored.FreePeriod>()

  /** An id for a record that lies inside another. */
  newId = () => ++this.#lastId

  /** Takes copies of all the records of another store, with their ids. */
  copyFrom(other: Store) {
    // The counter comes along, so that records added after the copy don't get ids that the copied
    // ones already have.
    this.#lastId = other.#lastId
    // Private fields don't show up among the entries, and `newId` does but is no table, so the
    // check below passes it over.
    for (const [name, table] of Object.entries(other)) {
      // `add` keeps the ids, so references between records still hold. The deep copy is needed
      // because `add` alone would leave nested lists and objects shared by both stores. Rows
      // already here under other ids stay.
      if (table instanceof Table) for (const row of table) (this[name as keyof Store] as Table<any>).add(copyOf(row))
    }
  }
}
