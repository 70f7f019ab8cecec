/** An amount in fen as it is shown. */
export const yuan = (fen: number | null) => ((fen ?? 0) / 100).toFixed(2)
