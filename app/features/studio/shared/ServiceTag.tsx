import styles from './ServiceTag.module.css'

interface ServiceTagProps {
  name: string | null | undefined
  /** Where a picture lies below it. */
  isOnPicture?: boolean
}

/** By which service something was made, in the corner of its card. */
export const ServiceTag = ({ name, isOnPicture }: ServiceTagProps) =>
  name ? (
    <span className={styles.tag} data-on-picture={isOnPicture || undefined}>
      {name}
    </span>
  ) : null
