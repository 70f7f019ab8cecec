/** A picture or a video to look at, from the web or from the phone. */
export interface PreviewSourceEntity {
  url: string
  /** The same picture on this phone, where it may still lie: it shows at once. */
  copy?: string
  /** A picture, when left out. */
  type?: string
}
export const isVideo = ({ type }: PreviewSourceEntity) => type === 'video'
