import styles from './Requirements.module.css'

interface RequirementsProps {
  title: string
  /** Told, and mostly not checked: what is no use the back end refuses. */
  facts: Record<string, string>
}

/** What a recording or a film should be like. */
export const Requirements = ({ title, facts }: RequirementsProps) => (
  <section className={styles.requirements}>
    <h3>{title}</h3>
    <dl>
      {Object.entries(facts).map(([name, value]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  </section>
)
