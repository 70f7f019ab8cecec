import { observer } from 'mobx-react-lite'
import { hasPermission } from '../../core/account/hasPermission'
import { pushNamed } from '../../core/pages/navigator'
import { Banner } from '../../ui/banners/Banner'

export const DigitalHumanBanner = observer(function DigitalHumanBanner() {
  if (!hasPermission('human')) return null
  return <Banner name="数字人" file="static/lawyer_human_banner.png" onTap={() => void pushNamed('/digitalHumanIndex')} />
})
