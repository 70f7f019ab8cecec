/*
 * Shows `CustomButton` in its kinds, and with an icon, an overlong text, a disabled state and
 * sizes set through `style`. Most of the buttons have no `onTap`, as they are there for their
 * looks.
 */
import PhoneIcon from '~icons/ph/phone'
import { wait } from '../platform/wait'
import { CustomButton } from '../ui/buttons/CustomButton'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

/**
 * Returns the promise of the wait, so the button can tell when its action has ended.
 */
const waitTwoSeconds = () => wait(2000)

export function ButtonWidgets() {
  return (
    <Section title="按钮">
      <CustomButton text="提交（等待两秒）" onTap={waitTwoSeconds} />
      <div className={styles.row}>
        <CustomButton text="取消" kind="secondary" />
        <CustomButton text="保存" disabled />
      </div>
      <div className={styles.row}>
        <CustomButton text="联系客户" kind="outline" leftWidget={<PhoneIcon />} />
        <CustomButton text="很长很长放不下的按钮文字" kind="outline" />
      </div>
      <div className={styles.row}>
        <CustomButton text="筛选" style={{ width: 60, height: 28, flex: 'none', fontSize: 12, borderRadius: 4 }} />
        <CustomButton text="查看全部" kind="plain" style={{ height: 28, flex: 'none', color: 'var(--blue)', fontSize: 14 }} />
      </div>
    </Section>
  )
}
