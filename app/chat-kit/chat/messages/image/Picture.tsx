import { useState } from 'react'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import styles from './Picture.module.css'

interface PictureProps {
  /** Local paths and URLs of the same picture, the best one first. */
  sources: (string | false | undefined)[]
  alt: string
}

/** Shows the first source that can be loaded. Ignores sources that are added later, so that a visible picture does not reload. */
export function Picture({ sources, alt }: PictureProps) {
  const usableSources = sources.filter((source) => source !== undefined && source !== false && source !== '') as string[]
  const [shownSources, setShownSources] = useState(usableSources)
  if (!shownSources.length && usableSources.length) setShownSources(usableSources)
  return <FirstOf sources={shownSources} alt={alt} />
}

function FirstOf({ sources: [source, ...fallbacks], alt }: { sources: string[]; alt: string }) {
  const fallback = fallbacks.length ? <FirstOf sources={fallbacks} alt={alt} /> : undefined
  return <QLYNetworkImage className={styles.picture} url={source} missing={fallback} alt={alt} />
}
