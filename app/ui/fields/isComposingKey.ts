/** Whether a key belongs to a word that is being composed, and is no command. Safari shows that only in `keyCode`. */
export const isComposingKey = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229
