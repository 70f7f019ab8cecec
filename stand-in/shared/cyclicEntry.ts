/** Returns an entry of a list that starts again after its end. */
export const cyclicEntry = <T>(list: readonly T[], index: number) => list[index % list.length]!
