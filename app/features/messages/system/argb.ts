const defaultColour = 0xff8e6eff

/** Parses a colour from the back end, which begins with the opacity: "FF0074FC". */
export function parseArgb(digits: string | null): number {
  return /^[\da-f]+$/i.test(digits ?? '') ? Number.parseInt(digits!, 16) : defaultColour
}

export function cssColour(argb: number | null): string {
  const [alpha, ...colour] = [24, 16, 8, 0].map((shift) => ((argb ?? defaultColour) >>> shift) & 0xff)
  return `rgb(${colour.join(' ')} / ${alpha! / 255})`
}
