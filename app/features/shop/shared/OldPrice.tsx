import { yuanOf } from '../../../core/money'
import styles from './goods.module.css'

/** What goods cost elsewhere, struck through; nothing where that is not said. */
export const OldPrice = ({ fen }: { fen: number | null }) => (fen && fen > 0 ? <s className={styles.oldPrice}>￥{yuanOf(fen)}</s> : null)
