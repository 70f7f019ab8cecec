import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { FormRows } from '../../../../ui/forms/FormRows'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import { LawyerHandoverController } from './LawyerHandoverController'
import styles from './showLawyerHandover.module.css'

const title = '请填写信息'

export const showLawyerHandover = (groupID: string) =>
  showSheet(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={close} />
        <LawyerHandoverForm />
      </>
    ),
    { label: title, height: 'calc(100% - 50px)', args: { groupID } },
  )

function LawyerHandoverForm() {
  const { form, submitForm } = useController(LawyerHandoverController)
  return (
    <>
      <div className={styles.form}>
        <FormRows form={form} look="rows" />
      </div>
      <div className={styles.bottom}>
        <SendButton text="帮我打官司" send={submitForm} />
      </div>
    </>
  )
}
