/** While a word is being composed, its keys are no wish of the user's. Safari tells that by the old number alone. */
export const isForInputMethod = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229
