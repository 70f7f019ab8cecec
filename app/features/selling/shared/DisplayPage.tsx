import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { StorageManager } from '../../../core/account/StorageManager'
import { BasePage } from '../../../core/pages/BasePage'
import ground from './displayGround.svg'

interface DisplayPageProps {
  title: ReactNode
  children: ReactNode
}

/** A page with a display mode, for showing its figures to other people. In this mode, the page has a background image. */
export const DisplayPage = observer(function DisplayPage({ title, children }: DisplayPageProps) {
  const styleProps = StorageManager.attractInvestmentShowMode
    ? { background: `url("${ground}") top / 100% no-repeat var(--ground)` }
    : { barBackground: 'white', barColor: 'var(--ink)' }
  return (
    <BasePage title={title} showBack={false} {...styleProps}>
      {children}
    </BasePage>
  )
})
