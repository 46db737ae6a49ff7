import { ExceptionCode } from '@capacitor/core'

/** Whether a call failed because the installed app lacks the plug-in, or has an older one without this operation. */
export const isMissing = (error: unknown): boolean =>
  (error as { code?: unknown } | undefined)?.code === ExceptionCode.Unimplemented
