import type { CSSProperties } from 'react'
import { buildRowTextField } from '../../../ui/forms/buildRowTextField'
import { choice, field, text } from '../../../ui/forms/fields'
import type { ShopRegion } from './region/regions'
import { showRegionPicker } from './region/showRegionPicker'
import { regionText } from './regionText'

/** Who a parcel goes to, and where: the rows that all address forms of the shop have. */
export const recipientName = () => text('姓名', { hint: '收货人姓名', missing: '请填写收货人姓名' })

export const recipientPhone = () => text('电话', { hint: '收货人手机号', missing: '请填写手机号', keyboardType: 'phone', allowed: /[0-9]/ })

export const recipientRegion = () =>
  choice<ShopRegion>('地区', (chosen) => showRegionPicker(chosen?.areaCode), {
    show: regionText,
    hint: '请选择省/市/区',
    missing: '请选择区域',
    sends: (region) => ({ ...region }),
  })

/** One line that goes on below when it is long. */
export const recipientStreet = () =>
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
        allowed: /./, // but no new line
        maxLines: 4,
        style: { '--space': '16px' } as CSSProperties,
        ...aria,
      }),
  })

/** The region of a stored address, as the form has it; null where none is known. */
export const regionOf = ({ province, city, district, areaCode }: { [Part in keyof ShopRegion]: string | null }): ShopRegion | null =>
  areaCode ? { province: province ?? '', city: city ?? '', district: district ?? '', areaCode } : null
