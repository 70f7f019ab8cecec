/*
 * Puts the groups of widgets below one another on a single page. They take no props and share
 * nothing through this page, so their order here affects just the layout. A new group needs an
 * import and a place in the list.
 */
import { BasePage } from '../core/pages/BasePage'
import { ButtonWidgets } from './ButtonWidgets'
import { ChatWidgets } from './ChatWidgets'
import { DialogWidgets } from './DialogWidgets'
import { FieldWidgets } from './FieldWidgets'
import { FormWidgets } from './FormWidgets'
import { GridWidgets } from './GridWidgets'
import { LoginWidgets } from './LoginWidgets'
import { MediaWidgets } from './MediaWidgets'
import { TabWidgets } from './TabWidgets'
import { TreeWidgets } from './TreeWidgets'
import styles from './WidgetsPage.module.css'

/** Shared widgets in their states, for trying them out and for screenshots. */
export function WidgetsPage() {
  return (
    <BasePage title="组件">
      <div className={styles.page}>
        <ButtonWidgets />
        <FieldWidgets />
        <FormWidgets />
        <TabWidgets />
        <TreeWidgets />
        <GridWidgets />
        <DialogWidgets />
        <LoginWidgets />
        <MediaWidgets />
        <ChatWidgets />
      </div>
    </BasePage>
  )
}
