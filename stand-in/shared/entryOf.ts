/** A list that begins anew at its end. */
export const entryOf = <T>(list: readonly T[], index: number) => list[index % list.length]!
