/** What a message's "msgBizType" tells has happened. */
export const TipKind = { payApplied: 4, serviceEnded: 6, paid: 7 } as const
