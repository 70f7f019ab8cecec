import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import DownIcon from '~icons/ph/caret-down'
import type { RemoteValueByChoice } from '../../core/remoteValues/RemoteValueByChoice'
import { TapButton } from '../../ui/buttons/TapButton'
import { TryAgainLine } from '../../ui/lists/TryAgainLine'
import styles from './ScopedSection.module.css'
import { type Scope, scopeList } from './scopeList'

interface ScopedSectionProps {
  title: string
  figures: RemoteValueByChoice<any, Scope>
  children: ReactNode
}

/** Figures with a heading, and a button to choose whose figures are shown. */
export const ScopedSection = observer(function ScopedSection({ title, figures, children }: ScopedSectionProps) {
  const { choice, isOutdated, choose } = figures
  const chooseScope = async () => {
    const { showPickerModal } = await import('../../ui/sheets/showPickerModal')
    const scope = await showPickerModal(scopeList, { label: 'name', title: '请选择类型' })
    if (scope) void choose(scope)
  }
  return (
    <section aria-label={title}>
      <div className={styles.head}>
        <h2>{title}</h2>
        <TapButton className={styles.choose} onTap={chooseScope}>
          <span className={styles.chip}>
            {choice.name}
            <DownIcon />
          </span>
        </TapButton>
      </div>
      <div className={styles.figures} data-outdated={isOutdated || undefined}>
        {children}
      </div>
      <TryAgainLine source={figures} />
    </section>
  )
})
