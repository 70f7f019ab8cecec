/** Each function returns a sentence about data that the user would lose by signing out, or ''. */
export const signOutWarnings: (() => string)[] = []
