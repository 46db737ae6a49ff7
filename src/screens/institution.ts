import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** `state` is the tab that it opens on: 1 the basic information, 2 the micro-site. */
    organizationinfo: { inputs: { orgid: Id; state?: 1 | 2 } }
    /** Without `orgid` the current institution is meant. */
    OrganizationEdit: { inputs: { orgid?: Id } }
  }
}
