import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import DownIcon from '~icons/ph/caret-down'
import { TapButton } from '../../ui/buttons/TapButton'
import { type ScopedFigures, scopeList } from './ScopedFigures'
import styles from './ScopedSection.module.css'

interface ScopedSectionProps {
  title: string
  figures: ScopedFigures<any>
  children: ReactNode
}

/** Figures under a heading, beside which the user chooses whose they are. */
export const ScopedSection = observer(function ScopedSection({ title, figures, children }: ScopedSectionProps) {
  const chooseScope = async () => {
    const { showPickerModal } = await import('../../ui/sheets/showPickerModal')
    const scope = await showPickerModal(scopeList, { selectPickerType: 'intendedCustomers', title: '请选择类型' })
    if (scope) void figures.choose(scope)
  }
  return (
    <section aria-label={title}>
      <div className={styles.head}>
        <h2>{title}</h2>
        <TapButton className={styles.choose} onTap={chooseScope}>
          <span className={styles.chip}>
            {figures.scope.name}
            <DownIcon />
          </span>
        </TapButton>
      </div>
      <div className={styles.figures} data-outdated={figures.isOutdated || undefined}>
        {children}
      </div>
    </section>
  )
})
