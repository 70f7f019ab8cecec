import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { SelectServiceController } from './SelectServiceController'
import styles from './SelectServiceView.module.css'

export const SelectServiceView = observer(function SelectServiceView() {
  const { isForVoices, services, clone } = useController(SelectServiceController)
  const title = isForVoices ? '音色克隆' : '形象克隆'
  return (
    <BasePage title={title}>
      <header className={styles.head}>
        <h2>{title}</h2>
        <p>让每个人都有属于自己的专属{isForVoices ? '音色' : '形象'}</p>
      </header>
      {services.value?.length ? (
        <ul className={styles.services}>
          {services.value.map((service) => (
            <li key={String(service.id)}>
              <div>
                <strong>{service.showName}</strong>
                {service.description && <span>{service.description}</span>}
              </div>
              <CustomButton text="一键克隆" className={styles.clone} onTap={() => clone(service)} />
            </li>
          ))}
        </ul>
      ) : (
        <DataPlaceholder source={services} rows={2} />
      )}
    </BasePage>
  )
})
