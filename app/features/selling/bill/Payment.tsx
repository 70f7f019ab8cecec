import { observer } from 'mobx-react-lite'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { UploadedPhotos } from '../../../ui/media/UploadedPhotos'
import { isDirect } from './Bill'
import { useFaultyPlace } from './BillField'
import type { PartProps } from './PartProps'

const mostVouchers = 16

/** The platform's own line can have the head office collect the payment, which takes a proof. */
export const Payment = observer(function Payment({ controller, kind }: PartProps) {
  const { bill, files, collectAtHeadOffice } = controller
  const place = useFaultyPlace(controller, kind, 'vouchers')
  if (!isDirect(bill)) return null
  return (
    <div ref={place}>
      {buildTitle('收款方式', { hasStar: false })}
      <CheckBox checked={bill.isPaidToHeadOffice} onChange={collectAtHeadOffice}>
        总部收款
      </CheckBox>
      {bill.isPaidToHeadOffice && (
        <>
          {buildTitle('凭证截图')}
          <UploadedPhotos photos={files.vouchers} most={mostVouchers} addText="添加凭证" onAdd={files.addVouchers} />
        </>
      )}
    </div>
  )
})
