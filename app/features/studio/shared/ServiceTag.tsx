import styles from './ServiceTag.module.css'

interface ServiceTagProps {
  name: string | null | undefined
  /** Whether the tag is on an image. */
  isOnPicture?: boolean
}

/** The name of the service that has made a work, in the corner of its card. */
export const ServiceTag = ({ name, isOnPicture }: ServiceTagProps) =>
  name ? (
    <span className={styles.tag} data-on-picture={isOnPicture || undefined}>
      {name}
    </span>
  ) : null
