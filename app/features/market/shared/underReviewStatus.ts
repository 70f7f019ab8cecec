/** The `autherizedStatus` of a user whose application as a lawyer is under review. */
export const underReviewStatus = '1'
