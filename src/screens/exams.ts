import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** The micro-site of an exam office. */
    wgw: { inputs: { kaoJiBanId: Id } }
    Test_WGW: { inputs: { kaoJiBanId?: Id } }
    HuBei2_WGW: { inputs: { kaoJiBanId?: Id } }
    HuBei_WGW: { inputs: { kaoJiBanId?: Id } }
    HeNan_WGW: { inputs: { kaoJiBanId?: Id } }
    China_WGW: { inputs: { kaoJiBanId?: Id } }
    /** `centerBoHui`: the application to the exam office `kaoJiBanId` was refused, and is made again. */
    applyKaoJi: { inputs: { kaoJiBanId?: Id; centerBoHui?: boolean; returnTo?: Route } }
    /** `kaoJiBoHui`: the stored application `geSceneApplyId` is changed and made again. */
    applyOnceKaoJi: { inputs: { kaoJiBanId?: Id; geSceneApplyId?: Id; kaoJiBoHui?: boolean; returnTo?: Route } }
    /** `isSaved`: the session has a sign-up page already. */
    stuApplyEnter: { inputs: { geSceneApplyId: Id; isSaved?: boolean } }
    stuApplyEnterShow: { inputs: { geSceneApplyId: Id } }
    /** `geOrgId` is the exam site; without `kaoJiStuId` a new candidate is entered. */
    entryStu: { inputs: { geSceneApplyId: Id; geOrgId: Id; kaoJiStuId?: Id } }
    kaoJiStuInfo: { inputs: { id: Id; geSceneApplyId: Id; geOrgId: Id } }
    /** `stuId` is an enrolment. */
    selectStu: { inputs: { stuId?: Id }; answer: { stuId: Id; stuName: string } }
    selectTeach: { inputs: { teachId?: Id }; answer: { teachId: Id; teacherName: string } }
  }
}
