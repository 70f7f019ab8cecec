/** The `autherizedStatus` of a user whose application as a lawyer is under review. */
export const underReview = '1'
