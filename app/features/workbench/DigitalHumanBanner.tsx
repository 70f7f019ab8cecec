import { observer } from 'mobx-react-lite'
import { mayUse } from '../../core/account/mayUse'
import { pushNamed } from '../../core/pages/navigator'
import { Banner } from '../../ui/banners/Banner'

export const DigitalHumanBanner = observer(function DigitalHumanBanner() {
  if (!mayUse('human')) return null
  return <Banner name="数字人" file="static/lawyer_human_banner.png" onTap={() => void pushNamed('/digitalHumanIndex')} />
})
