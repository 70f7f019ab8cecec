import { addQuery } from './http'
import { video } from './video'

interface Lesson {
  appId: string | number | bigint
  fileId: string
  /** The signature that allows playing. */
  psign: string
}

const preferredPixels = 1280 * 720

/** The video service finds a lesson by its id. The stand-in uses the id as a path among the public files. */
function lessonAddress({ appId, fileId, psign }: Lesson) {
  const { href } = new URL(import.meta.env.VITE_PUBLIC_FILE_HOST + fileId.split('/').map(encodeURIComponent).join('/'), location.href)
  return addQuery(href, { appId, psign, pixels: preferredPixels })
}

export const courseVideo = {
  create: (lesson: Lesson) => video.create(lessonAddress(lesson)),
}
