import { BasePage } from '../../../core/pages/BasePage'
import styles from './PlatformRulesPage.module.css'
import { platformRules } from './platformRules'

export const PlatformRulesPage = () => (
  <BasePage title="平台规则">
    <article className={styles.rules}>
      {platformRules.map((paragraph) => {
        const Paragraph = /^[一二三]、/.test(paragraph) ? 'h2' : 'p'
        return <Paragraph key={paragraph}>{paragraph}</Paragraph>
      })}
    </article>
  </BasePage>
)
