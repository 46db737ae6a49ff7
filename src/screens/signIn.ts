import type { Slide } from '@/records/advertisement'
import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** With the number of an account that has just got a new password. */
    login: { inputs: { phone?: string } }
    /** `type` 1: a new user's first institution, 12: a further one of a teacher who is signed in. */
    orginfoinput: { inputs: { type: 1 | 12 } }
    /** `type` 1: after the user's first institution, whose `address` the form starts with; 2: without one. */
    perinfoinput: { inputs: { type: 1 | 2; address?: { addressId?: Id; addressName: string } } }
    /** The times are seconds: until the app goes on, and for which each slide is shown. */
    advertisement: { inputs: { imgList: Slide[]; countDown?: number; switchDown?: number } }
  }
}
