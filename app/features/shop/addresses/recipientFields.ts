import type { CSSProperties } from 'react'
import { buildRowTextField } from '../../../ui/forms/buildRowTextField'
import { choice, field, text } from '../../../ui/forms/fields'
import type { ShopRegion } from './region/regions'
import { showRegionPicker } from './region/showRegionPicker'
import { regionText } from './regionText'

/** Fields for the recipient of a parcel, shared by all address forms of the shop. */
export const recipientNameField = () => text('姓名', { hint: '收货人姓名', missing: '请填写收货人姓名' })

export const recipientPhoneField = () =>
  text('电话', { hint: '收货人手机号', missing: '请填写手机号', keyboardType: 'phone', allowed: /[0-9]/ })

export const recipientRegionField = () =>
  choice<ShopRegion>('地区', (chosen) => showRegionPicker(chosen?.areaCode), {
    show: regionText,
    hint: '请选择省/市/区',
    missing: '请选择区域',
    toParams: (region) => ({ ...region }),
  })

/** A single line of text, which wraps if it is long. */
export const recipientStreetField = () =>
  field<string>({
    title: '详细地址',
    empty: '',
    hint: '街道门牌、楼层房间号等信息',
    missing: '请填写详细地址',
    draw: ({ title, hint, value, change, aria }) =>
      buildRowTextField(title, hint, {
        titleColor: 'var(--text)',
        value,
        onChange: change,
        allowed: /./, // anything but line breaks
        maxLines: 4,
        style: { '--space': '16px' } as CSSProperties,
        ...aria,
      }),
  })

/** Returns the region of a stored address for the form, or null if the address has none. */
export const addressRegionOf = ({
  province,
  city,
  district,
  areaCode,
}: { [Part in keyof ShopRegion]: string | null }): ShopRegion | null =>
  areaCode ? { province: province ?? '', city: city ?? '', district: district ?? '', areaCode } : null
