/** Where somebody stands who has applied as a lawyer, as the back end counts it. */
export const underReview = '1'
