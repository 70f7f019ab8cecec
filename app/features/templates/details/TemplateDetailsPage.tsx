import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down-bold'
import DownloadIcon from '~icons/ph/download-simple'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { SideButton } from '../../../ui/buttons/SideButton'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { qrCodeKinds, TemplateDetailsController } from './TemplateDetailsController'
import styles from './TemplateDetailsPage.module.css'

/** A poster made from a template, with the user's own QR code for customers. */
export const TemplateDetailsPage = observer(function TemplateDetailsPage() {
  const { poster, kind, chooseKind, save, share } = useController(TemplateDetailsController)
  const kindButton = <TitleTextButton text={qrCodeKinds[kind].name} icon={<DownIcon />} onTap={chooseKind} />
  const buttons = (
    <>
      <SideButton text="下载" icon={<DownloadIcon />} onTap={save} />
      <CustomButton text="立即分享" onTap={share} />
    </>
  )
  return (
    <BasePage title="模版详情" right={kindButton} background="var(--ink)" bottom={buttons}>
      {poster.value && <img className={styles.poster} src={`data:image/png;base64,${poster.value}`} alt="推广海报" draggable={false} />}
      {!poster.value && !poster.isPending && (
        <div className={styles.instead} data-ground="dark">
          <DataPlaceholder source={poster} />
        </div>
      )}
    </BasePage>
  )
})
