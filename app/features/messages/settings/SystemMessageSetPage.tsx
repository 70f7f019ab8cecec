import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { CardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { SystemMessageSetController } from './SystemMessageSetController'
import styles from './SystemMessageSetPage.module.css'

/** Settings for notifications while the app is not in use. */
export const SystemMessageSetPage = observer(function SystemMessageSetPage() {
  const { areNotificationsAllowed, modules, config, allowNotifications } = useController(SystemMessageSetController)
  const enabledText = (
    <span className={styles.state}>
      已开启
      <small>如需关闭请前往手机系统通知</small>
    </span>
  )
  return (
    <BasePage title="消息通知设置">
      <RowCards>
        <RowCard title="未使用协作端APP时">
          <CardRow
            title="手机系统通知"
            {...(areNotificationsAllowed ? { subWidget: enabledText, height: 80 } : { subWidget: '去开启', onTap: allowNotifications })}
          />
        </RowCard>
        {modules.length > 0 && (
          <RowCard title="按消息类型设置">
            {modules.map((module, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: modules have no id
              <Fragment key={index}>
                <CardRow title={module.moduleName ?? ''} onTap={() => void pushNamed('/systemMessageSetDetail', { args: module })} />
              </Fragment>
            ))}
          </RowCard>
        )}
      </RowCards>
      {modules.length === 0 && <DataPlaceholder source={config} />}
    </BasePage>
  )
})
