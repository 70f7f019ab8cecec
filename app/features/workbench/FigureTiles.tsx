import { observer } from 'mobx-react-lite'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import type { Home1Entity } from '../../records/workbench'
import styles from './FigureTiles.module.css'

const emptyTiles: null[] = [null, null, null, null]

/** Four figures, two or none, because each row has two. Until they have loaded, there are empty tiles. */
export const FigureTiles = observer(function FigureTiles({ figures }: { figures: RemoteValue<Home1Entity[]> }) {
  const { value, isLoaded } = figures
  const count = value?.length ?? 0
  const shownFigures = isLoaded ? (value ?? []).slice(0, count > 3 ? 4 : count > 1 ? 2 : 0) : emptyTiles
  return (
    <div className={styles.tiles}>
      {shownFigures.map((figure, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a tile is identified by its position
        <div key={index} className={styles.tile} data-waiting={!figure || undefined}>
          <span className={styles.name}>{figure?.name}</span>
          <span className={styles.value} data-long={String(figure?.value ?? '').length > 9 || undefined}>
            {figure?.value}
          </span>
          <Rise />
        </div>
      ))}
    </div>
  )
})

/** A decoration, which is the same for every figure. */
const Rise = () => (
  <svg className={styles.rise} viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden="true">
    <polyline points="1,99 30,40 50,80 70,20 95,5" />
  </svg>
)
