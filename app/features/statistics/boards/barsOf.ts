import type { CollectionEntity } from '../../../records/statistics'
import type { CardContent } from '../cards/CardData'

/** Returns the bars of a chart, or none if the numbers of names and values differ. */
export function barsOf(chart: CollectionEntity | null): CardContent {
  const names = chart?.yAxis?.[0]?.data
  const values = chart?.series?.[0]?.data
  if (!names || names.length !== values?.length) return { bars: [] }
  return { bars: names.map((name, index) => ({ name, value: values[index]! })) }
}
