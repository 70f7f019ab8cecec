import { navigator } from '../../core/pages/navigator'
import { ImageVideoPreviewWidget } from './ImageVideoPreviewWidget'
import type { PreviewSourceEntity } from './PreviewSourceEntity'

export const ImageVideoPreview = {
  /** Shows images and videos in full screen: `ImageVideoPreview.openPreview(post.images, 2)`. */
  openPreview(sources: (PreviewSourceEntity | string)[], initIndex = 0, { longPressSave = true, canSave = true } = {}) {
    if (sources.length === 0) return
    const items = sources.map((source) => (typeof source === 'string' ? { url: source } : source))
    const index = Math.max(0, Math.min(initIndex, items.length - 1))
    navigator.show(<ImageVideoPreviewWidget sources={items} initIndex={index} longPressSave={longPressSave} canSave={canSave} />)
  },
}
