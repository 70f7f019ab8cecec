import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RowCard, RowCards } from '../../../ui/forms/RowCard'
import { SwitchRow } from '../../../ui/forms/SwitchRow'
import { SystemMessageSetDetailController } from './SystemMessageSetDetailController'

/** Chooses which messages of a module send push notifications. */
export const SystemMessageSetDetailPage = observer(function SystemMessageSetDetailPage() {
  const { module, notifyConfigDataSave } = useController(SystemMessageSetDetailController)
  return (
    <BasePage title={module?.moduleName ? `${module.moduleName}通知` : '消息通知'}>
      <RowCards>
        <RowCard title="细分消息类型">
          {module?.bizList?.map((type, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a type may come without a value
            <Fragment key={index}>
              <SwitchRow title={type.bizName ?? ''} isOn={type.enablePush === 1} onChange={(isOn) => notifyConfigDataSave(type, isOn)} />
            </Fragment>
          ))}
        </RowCard>
      </RowCards>
    </BasePage>
  )
})
