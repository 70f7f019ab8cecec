import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import type { SysNotifyCategoryEntity } from '../../../records/messages'
import { UnreadBadge } from '../../../ui/Badge'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { cssColour } from './argb'
import styles from './ModuleBar.module.css'

interface ModuleBarProps {
  modules: SysNotifyCategoryEntity[]
  selected: SysNotifyCategoryEntity | null
  onSelect: (module: SysNotifyCategoryEntity) => void
}

/** Number of modules that fit in the row. If there are more, the row scrolls sideways. */
const maxInRow = 5

export const ModuleBar = observer(function ModuleBar({ modules, selected, onSelect }: ModuleBarProps) {
  return (
    <div className={styles.bar} role="tablist" data-scrolls={modules.length > maxInRow || undefined}>
      {modules.map((module, index) => {
        const isSelected = module === selected
        const colour = cssColour(module.colorValue)
        return (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: a module may come without a value
            key={index}
            type="button"
            role="tab"
            aria-selected={isSelected}
            className={styles.module}
            style={{ '--colour': colour } as CSSProperties}
            onClick={() => onSelect(module)}
          >
            <span className={styles.square}>
              <QLYNetworkImage url={module.icon} width={26} height={26} color={isSelected ? 'white' : colour} />
              <UnreadBadge count={module.unReadCount ?? 0} className={styles.badge} />
            </span>
            <span className={styles.name}>{module.name}</span>
          </button>
        )
      })}
    </div>
  )
})
