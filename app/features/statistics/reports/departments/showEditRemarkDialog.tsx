import { Held } from '../../../../core/pages/Held'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'
import type { TextValue } from '../../../../ui/fields/bind'
import { FieldFrame } from '../../../../ui/fields/FieldFrame'
import { Input } from '../../../../ui/fields/Input'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import styles from './showEditRemarkDialog.module.css'

/** Asks for a remark, on what the title may say. It closes, and answers true, once `submit` has answered true. */
export async function showEditRemarkDialog(remark: TextValue, submit: () => unknown, title = '编辑备注'): Promise<boolean> {
  const { closed } = showDialog<boolean>(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={() => close(false)} />
        <Held className={styles.content}>
          <FieldFrame className={styles.remark}>
            <Input {...remark} hintText="请填写备注" maxLines={5} />
          </FieldFrame>
        </Held>
        <DialogButtons round buttons={[{ text: '提交备注', onTap: async () => (await submit()) === true && close(true), primary: true }]} />
      </>
    ),
    { label: title },
  )
  return (await closed) === true
}
