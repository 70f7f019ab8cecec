import { observer } from 'mobx-react-lite'
import { pushNamed } from '../../core/navigator'
import { StorageManager } from '../../core/StorageManager'
import { Banner } from '../../ui/banners/Banner'

export const DigitalHumanBanner = observer(function DigitalHumanBanner() {
  if (!StorageManager.permissionKeys?.includes('human')) return null
  return <Banner name="数字人" file="static/lawyer_human_banner.png" onTap={() => void pushNamed('/digitalHumanIndex')} />
})
