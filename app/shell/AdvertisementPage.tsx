import { useEffect, useState } from 'react'
import { pushOffNamed } from '../core/pages/navigator'
import styles from './AdvertisementPage.module.css'

const shownSeconds = 5
const pushNextPage = () => pushOffNamed('/')

/** A full-screen advertisement that closes after a few seconds. */
export function AdvertisementPage() {
  const [secondsLeft, setSecondsLeft] = useState(shownSeconds)
  useEffect(() => {
    const countDown = () => (secondsLeft === 1 ? pushNextPage() : setSecondsLeft(secondsLeft - 1))
    const timer = setTimeout(countDown, secondsLeft === shownSeconds ? 2000 : 1000) // one more second to look at the page
    return () => clearTimeout(timer)
  }, [secondsLeft])
  return (
    <div className={styles.page}>
      <h1>Quillory协作端</h1>
      <p>让法律服务触手可及</p>
      <button type="button" className={styles.skip} onClick={pushNextPage}>
        {secondsLeft}S跳过
      </button>
    </div>
  )
}
