export type RowKey<T> = (row: T) => string | number | bigint

/** Removes duplicates, which occur if new rows at the top have pushed others to the next page. */
export const removeDuplicates = <T>(rows: T[], rowKey: RowKey<T>) => [...new Map(rows.map((row) => [rowKey(row) || row, row])).values()]
