import { Switch } from 'antd-mobile'
import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { SystemMessageSetDetailController } from './SystemMessageSetDetailController'
import styles from './settings.module.css'

/** Which of a module's messages are pushed. */
export const SystemMessageSetDetailPage = observer(function SystemMessageSetDetailPage() {
  const { module, notifyConfigDataSave } = useController(SystemMessageSetDetailController)
  return (
    <BasePage title={module?.moduleName ? `${module.moduleName}通知` : '消息通知'}>
      <div className={styles.page}>
        <h2>细分消息类型</h2>
        <div className={styles.card}>
          {module?.bizList?.map((type, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a type may come without a value
            <div key={index} className={styles.row}>
              {type.bizName}
              <Switch
                className={styles.switch}
                aria-label={type.bizName ?? ''}
                checked={type.enablePush === 1}
                onChange={(isOn) => notifyConfigDataSave(type, isOn)}
              />
            </div>
          ))}
        </div>
      </div>
    </BasePage>
  )
})
