/** An image or a video for the viewer, from the web or from the phone. */
export interface PreviewSourceEntity {
  url: string
  /** Path of a copy of the image on this phone. If the copy still exists, it is shown without loading `url`. */
  localPath?: string
  /** Default: an image. */
  type?: string
}
export const isVideo = ({ type }: PreviewSourceEntity) => type === 'video'
