export type RowKey<T> = (row: T) => string | number | bigint

/** What has come in on top since the first page was read moves rows on to the next one, so that they come twice. */
export const withoutRepeats = <T>(rows: T[], rowKey: RowKey<T>) => [...new Map(rows.map((row) => [rowKey(row) || row, row])).values()]
