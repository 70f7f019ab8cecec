import { files } from '../files'
import { encodeAsJpeg } from './pictures'

async function withVideo<T>(path: string, use: (video: HTMLVideoElement) => T | Promise<T>): Promise<T> {
  const video = document.createElement('video')
  video.muted = true
  video.preload = 'auto'
  try {
    await new Promise((resolve, reject) => {
      video.onloadeddata = resolve
      video.onerror = () => reject(video.error)
      files.url(path).then((address) => {
        video.src = address
      }, reject)
    })
    return await use(video)
  } finally {
    video.removeAttribute('src')
    video.load()
  }
}

/** The duration of a video, or undefined if this phone can't play it. */
export const readVideoSeconds = (path: string): Promise<number | undefined> =>
  withVideo(path, ({ duration }) => duration).catch(() => undefined)

const thumbnailSide = 128
const draw = (image: CanvasImageSource, width: number, height: number) =>
  encodeAsJpeg({ image, width, height }, { quality: 100, maxSide: thumbnailSide })

/** Writes a blank thumbnail if this phone can't show the video, because the video can still be sent. */
export async function writeThumbnail(path: string, target: string): Promise<string> {
  const frame = withVideo(path, async (video) => (video.videoWidth ? draw(video, video.videoWidth, video.videoHeight) : null))
  await files.write(
    target,
    (await frame.catch(() => null)) ?? (await draw(new OffscreenCanvas(thumbnailSide, thumbnailSide), thumbnailSide, thumbnailSide)),
  )
  return target
}
