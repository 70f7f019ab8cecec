/** A drawing as an address that needs no server. */
export const svgAddress = (svg: string) => `data:image/svg+xml,${encodeURIComponent(svg)}`

export const svgFile = (svg: string) => new Blob([svg], { type: 'image/svg+xml' })
