import { useEffect, useState } from 'react'
import { pushOffNamed } from '../core/pages/navigator'
import styles from './AdvertisementPage.module.css'

const seconds = 5
const pushNextPage = () => pushOffNamed('/')

/** A full-screen advertisement that closes after a few seconds. */
export function AdvertisementPage() {
  const [count, setCount] = useState(seconds)
  useEffect(() => {
    const next = () => (count === 1 ? pushNextPage() : setCount(count - 1))
    const timer = setTimeout(next, count === seconds ? 2000 : 1000) // one more second to look at the page
    return () => clearTimeout(timer)
  }, [count])
  return (
    <div className={styles.page}>
      <h1>Quillory协作端</h1>
      <p>让法律服务触手可及</p>
      <button type="button" className={styles.skip} onClick={pushNextPage}>
        {count}S跳过
      </button>
    </div>
  )
}
