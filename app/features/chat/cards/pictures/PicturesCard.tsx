import type { ReactNode } from 'react'
import { trustedPictureUrl } from '../../../../services/files/fileHosts'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'
import { Card } from '../Card'
import styles from './PicturesCard.module.css'

interface PicturesCardProps {
  icon: ReactNode
  title: string
  /** The list of picture URLs as received, not checked yet. */
  urls: unknown
}

/** Reads picture URLs from a message, which any user can write. URLs of foreign servers become ''. */
export const readPictureUrls = (value: unknown): string[] => (Array.isArray(value) ? value.map(trustedPictureUrl) : [])

/** Pictures under a title. A tap opens the preview. */
export function PicturesCard({ icon, title, urls }: PicturesCardProps) {
  const pictures = readPictureUrls(urls)
  return (
    <Card className={styles.card}>
      <span className={styles.head}>
        {icon}
        {title}
      </span>
      <span className={styles.grid}>
        {pictures.map((url, index) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: a picture may be repeated, and the order never changes
            key={index}
            type="button"
            aria-label={`第${index + 1}张`}
            onClick={() => ImageVideoPreview.openPreview(pictures, index)}
          >
            <QLYNetworkImage url={url} width="100%" height="100%" borderRadius={6} />
          </button>
        ))}
      </span>
    </Card>
  )
}
