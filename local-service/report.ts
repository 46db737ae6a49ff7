import type { ReceivedOf } from '#contracts/index'
import type { Context } from './context'
import type { Mail } from './records'

type Export = ReceivedOf<'/admin/export'>

/**
 * What a mailed report holds. A report adds itself by a file in `reports/`:
 * `export default { exportType: '产值', columns, rows } satisfies Report<'产值'>`.
 */
export interface Report<Kind extends Export['exportType'] = Export['exportType']> {
  exportType: Kind
  columns: string[]
  /** Refuses those who may not see the report. */
  rows(sent: Extract<Export, { exportType: Kind }>, context: Context): Mail['rows']
}

export const reports = Object.values(
  import.meta.glob<Report>(['./reports/*.ts', '!**/*.test.ts'], { eager: true, import: 'default' }),
)
