import type { ReactNode } from 'react'
import { trustedPicture } from '../../../../services/files/fileHosts'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'
import { Card } from '../Card'
import styles from './PicturesCard.module.css'

interface PicturesCardProps {
  icon: ReactNode
  title: string
  /** As it came with the card. */
  addresses: unknown
}

/** Any peer may have written the list: what is no picture of the platform's in it is one that is missing. */
export const readAddresses = (list: unknown): string[] => (Array.isArray(list) ? list.map(trustedPicture) : [])

/** Pictures under a title; a tap shows them whole. */
export function PicturesCard({ icon, title, addresses }: PicturesCardProps) {
  const pictures = readAddresses(addresses)
  return (
    <Card className={styles.card}>
      <span className={styles.head}>
        {icon}
        {title}
      </span>
      <span className={styles.grid}>
        {pictures.map((address, index) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may come twice, and none moves
            key={index}
            type="button"
            aria-label={`第${index + 1}张`}
            onClick={() => ImageVideoPreview.openPreview(pictures, index)}
          >
            <QLYNetworkImage url={address} width="100%" height="100%" borderRadius={6} />
          </button>
        ))}
      </span>
    </Card>
  )
}
