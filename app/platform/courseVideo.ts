import { addressOf } from './http'
import { video } from './video'

interface Film {
  appId: string | number | bigint
  fileId: string
  /** The signature that allows playing. */
  psign: string
}

const preferredPixels = 1280 * 720

/** The video service finds a lesson by its id; the stand-in for it looks among the public files. */
function lessonAddress({ appId, fileId, psign }: Film) {
  const { href } = new URL(import.meta.env.VITE_PUBLIC_FILE_HOST + fileId.split('/').map(encodeURIComponent).join('/'), location.href)
  return addressOf(href, { appId, psign, pixels: preferredPixels })
}

export const courseVideo = {
  create: (film: Film) => video.create(lessonAddress(film)),
}
