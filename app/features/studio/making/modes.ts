/** What a figure's speech is made from, as the back end numbers it. */
export const modes = { text: 1, sound: 2 }
