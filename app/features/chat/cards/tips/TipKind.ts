/** Events that a custom message reports, by its "msgBizType". */
export const TipKind = { payApplied: 4, serviceEnded: 6, paid: 7 } as const
