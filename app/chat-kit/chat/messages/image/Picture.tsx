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
  const found = sources.filter((source) => source !== undefined && source !== false && source !== '') as string[]
  const [kept, keep] = useState(found)
  if (!kept.length && found.length) keep(found)
  return <FirstOf sources={kept} alt={alt} />
}

function FirstOf({ sources: [first, ...others], alt }: { sources: string[]; alt: string }) {
  const next = others.length ? <FirstOf sources={others} alt={alt} /> : undefined
  return <QLYNetworkImage className={styles.picture} url={first} missing={next} alt={alt} />
}
