import { calendars } from './calendars'
import { cards } from './cards'

/** The templates, by their number. */
export const designs = { ...calendars, ...cards }
