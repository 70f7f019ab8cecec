import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import { type Mistake, RecordingExample } from './RecordingExample'
import styles from './showCourse.module.css'

const mistakeNames: Record<Mistake, string> = {
  covered: '挡住嘴巴',
  turned: '侧脸拍摄',
  cut: '人脸出框',
  crowded: '多人出镜',
}

const title = '录制视频教程'

/** Shows how to record a video for cloning, and which mistakes to avoid. */
export const showCourse = () =>
  showSheet(
    (close) => (
      <div className={styles.course}>
        <ClosableHeader title={title} onClose={close} />
        <div className={styles.good}>
          <RecordingExample />
        </div>
        <h3>错误示范</h3>
        <ul className={styles.mistakes}>
          {(Object.keys(mistakeNames) as Mistake[]).map((mistake) => (
            <li key={mistake}>
              <RecordingExample mistake={mistake} />
              {mistakeNames[mistake]}
            </li>
          ))}
        </ul>
        <CustomButton text="我知道了" onTap={() => close()} />
      </div>
    ),
    { label: title },
  )
