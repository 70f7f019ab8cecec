/** What a digital human speaks, a text or a recording, as the back end numbers it. */
export const speechModes = { text: 1, sound: 2 }
