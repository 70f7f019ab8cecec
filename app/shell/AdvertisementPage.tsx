import { useEffect, useState } from 'react'
import { pushOffNamed } from '../core/navigator'
import styles from './AdvertisementPage.module.css'

const pushNextPage = () => pushOffNamed('/')

/** A full-screen picture that gives way to the app by itself. */
export function AdvertisementPage() {
  const [count, setCount] = useState(5)
  useEffect(() => {
    const timer = setTimeout(() => (count === 1 ? pushNextPage() : setCount(count - 1)), count === 5 ? 2000 : 1000)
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
