import styles from './Requirements.module.css'

interface RequirementsProps {
  title: string
  /** Most requirements are not checked here, because the back end rejects unsuitable files. */
  facts: Record<string, string>
}

/** The requirements for a recording or a video. */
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
