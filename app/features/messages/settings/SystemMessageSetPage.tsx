import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { pushNamed } from '../../../core/navigator'
import { SystemMessageSetController } from './SystemMessageSetController'
import styles from './settings.module.css'

/** Which messages reach the phone while the app is not in use. */
export const SystemMessageSetPage = observer(function SystemMessageSetPage() {
  const { isNotified, modules, openPhoneSettings } = useController(SystemMessageSetController)
  return (
    <BasePage title="消息通知设置">
      <div className={styles.page}>
        <h2>未使用协作端APP时</h2>
        <div className={styles.card}>
          {isNotified ? (
            <div className={`${styles.row} ${styles.high}`}>
              手机系统通知
              <span className={styles.state}>
                已开启
                <small>如需关闭请前往手机系统通知</small>
              </span>
            </div>
          ) : (
            <button type="button" className={styles.row} onClick={() => void openPhoneSettings()}>
              手机系统通知
              <span className={styles.way}>
                去开启
                <ArrowIcon />
              </span>
            </button>
          )}
        </div>
        <h2>按消息类型设置</h2>
        <div className={styles.card}>
          {modules.map((module, index) => (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a module has nothing else that is its own
              key={index}
              type="button"
              className={styles.row}
              onClick={() => void pushNamed('/systemMessageSetDetail', { args: module })}
            >
              {module.moduleName}
              <span className={styles.way}>
                <ArrowIcon />
              </span>
            </button>
          ))}
        </div>
      </div>
    </BasePage>
  )
})
