import QRCode from 'qrcode'

/** Returns the dark squares of a QR code as an SVG path. Each square is one unit wide. */
export function qrCodePath(address: string) {
  const { size, data } = QRCode.create(address, { errorCorrectionLevel: 'M' }).modules
  const squares = [...data].flatMap((isDark, index) => (isDark ? `M${index % size} ${Math.floor(index / size)}h1v1h-1z` : []))
  return { size, path: squares.join('') }
}

/** Returns a QR code on white, as an SVG image. */
export function qrCodeImage(address: string) {
  const { size, path } = qrCodePath(address)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="376" height="376" viewBox="-2 -2 ${size + 4} ${size + 4}"><path fill="white" d="M-2-2h99v99H-2z"/><path d="${path}" shape-rendering="crispEdges"/></svg>`
}
