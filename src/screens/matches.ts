/*
 * Merges the screens for enrolling in a competition into the app's `Screens`, giving what each
 * takes and, for one of them, what it answers.
 */
import type { Id } from '@/records/id'
import type { EnrollRecord, RoundKey } from '@/records/match'
import type { WriteoffInfo } from '@/records/onlinePayment'

/**
 * `Route` needs no import below: inside the augmentation, the names of '@/app/screens' are in
 * scope.
 */
declare module '@/app/screens' {
  interface Screens {
    /** `title`: the competition's name. */
    matchDetails: { inputs: { matchId: Id; title?: string } }
    matchEnrollRecord: { inputs: RoundKey & { title?: string } }
    joinMatch: { inputs: { matchId: Id } }
    enrollEnterInfo: { inputs: RoundKey }
    /** Ends at the preview, unless `returnTo` is given. */
    editEnrollEnterInfo: { inputs: RoundKey & { returnTo?: Route } }
    /**
     * The answer doesn't carry the new record.
     */
    addEnrollRecord: { inputs: RoundKey; answer: true }
    updateEnrollRecord: { inputs: RoundKey & { enrollRecord: EnrollRecord } }
    matchConfirmEnroll: { inputs: { enrollRecord: EnrollRecord } }
    matchEnrollUpdate: { inputs: { enrollRecord: EnrollRecord } }
    matchWriteoffCharge: { inputs: RoundKey & { enrollRecord: EnrollRecord; writeoffInfo: WriteoffInfo } }
  }
}
