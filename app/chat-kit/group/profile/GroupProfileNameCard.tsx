import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { showInputDialog } from '../../../ui/dialogs/showInputDialog'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import { CardRow } from '../../../ui/forms/RowCard'
import { isWide } from '../../core/wideLayout'
import type { KitGroup } from '../../models/KitGroup'
import styles from './GroupProfileNameCard.module.css'

const title = '修改我的群昵称'
const nameCardRule = '仅限中文、字母、数字和下划线，2-20个字'

/** After saving an empty text, the group shows the user's nickname again. */
const save = (group: KitGroup, text: string) => group.setNameCard(text.trim())

/** The user's own name in the group. */
export const GroupProfileNameCard = observer(function GroupProfileNameCard({ group }: { group: KitGroup }) {
  const nameCard = group.self?.nameCard ?? ''
  if (isWide) return <NameCardField group={group} nameCard={nameCard} />
  const edit = async () => {
    const form = observable({ nameCard: '' })
    const texts = { title, note: nameCardRule, cancelText: '取消', sureText: '确定' }
    await showInputDialog(bind(form, 'nameCard'), { ...texts, isBoxed: true, closing: 'guarded', onSure: () => save(group, form.nameCard) })
  }
  return <CardRow title="我的群昵称" subWidget={nameCard} onTap={edit} />
})

function NameCardField({ group, nameCard }: { group: KitGroup; nameCard: string }) {
  /** The text in the field, or null to show the current name. */
  const [typed, setTyped] = useState<string | null>(null)
  const submit = async () => {
    if (typed !== null && (await save(group, typed))) setTyped(null)
  }
  return (
    <div className={styles.whole}>
      我的群昵称
      <p className={styles.rule}>{nameCardRule}</p>
      <FieldFrame className={styles.field}>
        <Input value={typed ?? nameCard} onChange={setTyped} onSubmit={() => void submit()} hintText={title} />
      </FieldFrame>
    </div>
  )
}
