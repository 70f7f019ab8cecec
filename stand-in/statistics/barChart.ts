/** Returns a chart with a bar for each name, the longest first. */
export function barChart(values: Record<string, number>) {
  const bars = Object.entries(values).sort(([, a], [, b]) => b - a)
  return {
    yAxis: [{ inverse: true, data: bars.map(([name]) => name) }],
    series: [{ type: 'bar', data: bars.map(([, value]) => value) }],
  }
}
