import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { showDialog } from '../../../../ui/dialogs/showDialog'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { SavePhoto } from '../../../../ui/media/SavePhoto'
import styles from './showCustomerServiceWechatDialog.module.css'

/** Shows the QR code of the customer service for WeChat, with a button to save it. Any other tap closes the dialog. */
export async function showCustomerServiceWechatDialog(url: string | null | undefined) {
  const { closed } = showDialog(
    () => (
      <div className={styles.card}>
        <h2>联系客服</h2>
        <p>请添加客服微信</p>
        <div className={styles.code}>
          <QLYNetworkImage url={url} width={188} height={188} fit="contain" alt="客服微信二维码" />
        </div>
        <CustomButton text="保存微信二维码" onTap={() => url && SavePhoto.saveNetworkImg(url)} />
      </div>
    ),
    { closing: 'anywhere', label: '联系客服' },
  )
  await closed
}
