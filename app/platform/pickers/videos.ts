import { files } from '../files'
import { drawnAsJpeg } from './pictures'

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

/** Nothing for a video that this phone can't play. */
export const secondsOf = (path: string): Promise<number | undefined> => withVideo(path, ({ duration }) => duration).catch(() => undefined)

const side = 128

/** A video that this phone can't play may still be sent, with a plain picture in front. */
export async function writeThumbnail(path: string, target: string): Promise<string> {
  const options = { quality: 100, maxSide: side }
  const picture = await withVideo(path, (video) =>
    drawnAsJpeg({ image: video, width: video.videoWidth, height: video.videoHeight }, options),
  ).catch(() => drawnAsJpeg({ image: new OffscreenCanvas(side, side), width: side, height: side }, options))
  await files.write(target, picture)
  return target
}
