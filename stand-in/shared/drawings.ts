/** Returns an SVG image as a data URL. */
export const svgAddress = (svg: string) => `data:image/svg+xml,${encodeURIComponent(svg)}`

export const svgFile = (svg: string) => new Blob([svg], { type: 'image/svg+xml' })

/** Escapes a text for HTML and SVG. */
export const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Returns an avatar that shows the first character of a name. */
export function portrait(name: string, colour: string) {
  const [initial = ''] = name
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><rect width="80" height="80" fill="${colour}"/><text x="40" y="53" font-size="36" fill="white" text-anchor="middle" font-family="sans-serif">${escaped(initial)}</text></svg>`
  return svgAddress(svg)
}

export const paperSize = { width: 600, height: 800 }

/** Returns an image of a photographed sheet of paper with these lines. */
export function paperPhoto(lines: string[]) {
  const { width, height } = paperSize
  const text = lines
    .map(
      (line, index) => `<text x="${index ? 110 : 300}" y="${150 + index * 60}" text-anchor="${index ? 'start' : 'middle'}">${line}</text>`,
    )
    .join('')
  return svgFile(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="600" height="800" fill="#8a7862"/><g transform="rotate(-1.5 300 400)"><rect x="50" y="50" width="500" height="700" fill="#fdfbf5"/><g font-family="serif" font-size="26" fill="#222">${text}</g><circle cx="430" cy="640" r="62" fill="none" stroke="#c22" stroke-width="5" opacity=".7"/></g></svg>`,
  )
}
