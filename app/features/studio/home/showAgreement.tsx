import type { HumanArticleDetailEntity } from '../../../records/digitalHuman'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { HtmlView } from '../../../ui/HtmlView'
import { showSheet } from '../../../ui/sheets/showSheet'
import styles from './showAgreement.module.css'

/** Shows the terms of use. Resolves to whether the user has accepted them. */
export async function showAgreement(article: HumanArticleDetailEntity | null): Promise<boolean> {
  const title = article?.title || '使用协议'
  const { closed } = showSheet<true>(
    (close) => (
      <div className={styles.agreement}>
        <div className={styles.text}>
          <HtmlView html={article?.content ?? ''} label={title} />
        </div>
        <div className={styles.buttons}>
          <CustomButton text="取消" kind="outline" onTap={() => close()} className={styles.cancel} />
          <CustomButton text="我已知晓，同意" onTap={() => close(true)} className={styles.agree} />
        </div>
      </div>
    ),
    { title, height: '70%' },
  )
  return (await closed) === true
}
