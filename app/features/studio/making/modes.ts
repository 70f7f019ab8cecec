/** How a figure is made to speak, as the back end counts it. */
export const modes = { text: 1, sound: 2 }
