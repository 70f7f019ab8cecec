/**
 * Takes the middle of a sorted copy, the upper one if two: [4, 1, 3, 2] gives 3.
 */
export const median = (values) => values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)]
