export {}

declare module '@/app/screens' {
  interface Screens {
    /** `prefersTasks`: it opens on the current tasks, if the institution has any. */
    guideManual: { inputs: { prefersTasks?: boolean } }
  }
}
