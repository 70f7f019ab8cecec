import type { Picked } from '../../platform/pickers'
import { TapButton } from '../../ui/buttons/TapButton'
import type { Field } from '../../ui/forms/Field'
import { field } from '../../ui/forms/fields'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import styles from './WithdrawalAccountView.module.css'

const codeSize = 287

/** A form field for the user's payment QR code of an app, 微信 or 支付宝. Until an image is picked, the saved one is shown. */
export const paymentCodeField = (
  appName: string,
  /** Returns the URL of the saved image. */
  getSavedUrl: () => string | null | undefined,
  { must, partName, fileName }: Pick<Field<Picked | null>, 'must'> & { partName: string; fileName: string },
) =>
  field<Picked | null>({
    title: `${appName}收款码`,
    missing: `请添加${appName}收款码`,
    empty: null,
    must,
    toParams: (picked) => (picked ? { [partName]: { path: picked.path, fileName } } : {}),
    draw: ({ title, value, change }) => {
      const picture = value?.path || getSavedUrl()
      const pick = async () => {
        const picked = await ImagePickerManager.selectSinglePhotoType()
        if (picked) change(picked)
      }
      return (
        <TapButton className={styles.code} onTap={pick}>
          添加{title}
          {picture ? (
            <QLYNetworkImage url={picture} width={codeSize} height={codeSize} fit="contain" alt={title} />
          ) : (
            <span className={styles.none}>点击添加{title}</span>
          )}
        </TapButton>
      )
    },
  })
