/** A drawing as an address that needs no server. */
export const svgAddress = (svg: string) => `data:image/svg+xml,${encodeURIComponent(svg)}`

export const svgFile = (svg: string) => new Blob([svg], { type: 'image/svg+xml' })

/** A face with nobody's features: the first letter of a name. */
export function portrait(name: string, colour: string) {
  const initial = name.slice(0, 1)
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><rect width="80" height="80" fill="${colour}"/><text x="40" y="53" font-size="36" fill="white" text-anchor="middle" font-family="sans-serif">${initial}</text></svg>`
  return svgAddress(svg)
}
