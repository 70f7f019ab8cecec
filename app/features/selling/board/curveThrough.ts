type Point = readonly [x: number, y: number]

/** Returns a smooth path through points from left to right. Between two points, it stays within their range. */
export function curveThrough(points: readonly Point[]): string {
  const slopes = points.slice(1).map(([x, y], index) => (y - points[index]![1]) / (x - points[index]![0]))
  const tangents = points.map((_, index) => {
    const [slopeBefore = 0, slopeAfter = 0] = [slopes[index - 1] ?? slopes[index], slopes[index] ?? slopes[index - 1]]
    return slopeBefore * slopeAfter <= 0 ? 0 : (2 * slopeBefore * slopeAfter) / (slopeBefore + slopeAfter)
  })
  const formatPoint = (x: number, y: number) => `${x.toFixed(2)} ${y.toFixed(2)}`
  return points
    .map(([x, y], index) => {
      if (index === 0) return `M${formatPoint(x, y)}`
      const [startX, startY] = points[index - 1]!
      const third = (x - startX) / 3
      return `C${formatPoint(startX + third, startY + tangents[index - 1]! * third)} ${formatPoint(x - third, y - tangents[index]! * third)} ${formatPoint(x, y)}`
    })
    .join('')
}
