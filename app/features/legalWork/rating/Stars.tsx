import StarIcon from '~icons/ph/star-fill'
import styles from './Stars.module.css'

interface StarsProps {
  label: string
  count: number | null
  onChoose: (count: number) => void
}

export const Stars = ({ label, count, onChoose }: StarsProps) => (
  <div className={styles.row} role="radiogroup" aria-label={label}>
    {label}
    {[1, 2, 3, 4, 5].map((star) => (
      // biome-ignore lint/a11y/useSemanticElements: all stars up to the chosen one are lit
      <button
        key={star}
        type="button"
        role="radio"
        aria-label={`${star}星`}
        aria-checked={star === count}
        data-lit={star <= (count ?? 0) || undefined}
        onClick={() => onChoose(star)}
      >
        <StarIcon />
      </button>
    ))}
  </div>
)
