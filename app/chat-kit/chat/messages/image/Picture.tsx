import { useState } from 'react'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import styles from './Picture.module.css'

interface PictureProps {
  /** Where it may be found, the best place first: paths of this phone and web addresses. */
  sources: (string | false | undefined)[]
  alt: string
}

/** A picture that fills its place. One that shows stays, also when it could be had from nearer by now. */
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
