import { AppEvent } from '../../../core/events'

/** What users make in the studio, in the order of its tabs. */
export type WorkKind = 'video' | 'figure' | 'voice'

/** Something new was sent to be made. `isShown`: the user goes on where it is listed. */
export const WorkSent = new AppEvent<{ kind: WorkKind; isShown: boolean }>()
/** The name, picture or points of the user's studio account may have changed. */
export const StudioAccountChanged = new AppEvent<void>()
