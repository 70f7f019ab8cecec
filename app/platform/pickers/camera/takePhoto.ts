import { encodeAsJpeg } from '../pictures'

declare class ImageCapture {
  constructor(track: MediaStreamTrack)
  takePhoto(): Promise<Blob>
}

/** `ImageCapture` takes better photos than a frame of the video, but not every camera and browser supports it. */
export async function takePhoto(stream: MediaStream, view: HTMLVideoElement): Promise<Blob> {
  const [track] = stream.getVideoTracks()
  const photo = 'ImageCapture' in window ? await new ImageCapture(track!).takePhoto().catch(() => null) : null
  if (photo?.type === 'image/jpeg') return photo
  return encodeAsJpeg({ image: view, width: view.videoWidth, height: view.videoHeight }, { quality: 95 })
}
