/** Fields that may hold the rows, if the response is not an array itself. */
const rowsFieldNames = ['records', 'rows', 'list', 'data'] as const

type Rows<T> = readonly T[] | null
export type RowOf<Data> =
  Data extends Rows<infer Row>
    ? Row
    : Data extends { records: Rows<infer Row> }
      ? Row
      : Data extends { rows: Rows<infer Row> }
        ? Row
        : Data extends { list: Rows<infer Row> }
          ? Row
          : Data extends { data: Rows<infer Row> }
            ? Row
            : never

export function rowsIn<Data>(data: Data): RowOf<Data>[] {
  const page = data as any
  const rows = Array.isArray(page) ? page : rowsFieldNames.map((name) => page?.[name]).find(Array.isArray)
  return rows ?? []
}

/** Number of rows on all pages, or null if the response does not contain it. */
export function totalIn(data: unknown): number | null {
  const { total, count } = (data ?? {}) as { total?: number | null; count?: number | null }
  return total ?? count ?? null
}

/** Whether there are more pages: by `hasNext`, else by the total, else by whether the page is full. An empty page is the last. */
export function hasNextPage(data: unknown, { onPage, loaded, pageSize }: { onPage: number; loaded: number; pageSize: number }): boolean {
  if (onPage === 0) return false
  const { hasNext } = (data ?? {}) as { hasNext?: boolean | null }
  if (typeof hasNext === 'boolean') return hasNext
  const total = totalIn(data)
  return typeof total === 'number' ? loaded < total : onPage >= pageSize
}
