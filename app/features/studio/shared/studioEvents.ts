import { AppEvent } from '../../../core/events'

/** The kinds of works that users make in the studio, in the order of its tabs. */
export type WorkKind = 'video' | 'figure' | 'voice'

/** A new work was ordered. `isShown` is true if the app now shows the list with the new work. */
export const WorkSubmitted = new AppEvent<{ kind: WorkKind; isShown: boolean }>()
/** The picture, the points or the remaining uses of the user's studio account may have changed. */
export const StudioAccountChanged = new AppEvent<void>()
