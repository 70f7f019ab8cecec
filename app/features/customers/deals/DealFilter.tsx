import { Radio } from '../../../ui/fields/Radio'
import { buildTitle } from '../../../ui/forms/buildTitle'
import type { ValuesOf } from '../../../ui/forms/Field'
import { choice, field, period, text } from '../../../ui/forms/fields'
import type { TypeLevel } from '../shared/TypeLevel'
import { type BusinessTypes, businessTypesText } from './BusinessTypes'
import styles from './DealFilter.module.css'
import type { DealOptions } from './DealOptions'
import { showBusinessTypeSheet } from './showBusinessTypeSheet'

const contractConfirmations = { 是: '1', 否: '0', 全部: '2' }

const nameDisplay = { show: ({ name }: TypeLevel) => name }

/** The filter of the list of paying users. */
export const createDealFilter = (options: DealOptions) => ({
  mobile: text('手机号', { keyboardType: 'phone' }),
  nickname: text('昵称', { hint: '请输入姓名', keyboardType: 'search' }),
  saleNickName: text('业务员', { hint: '请输入业务员姓名', keyboardType: 'search' }),
  business: choice<BusinessTypes>('业务类型', (chosen) => showBusinessTypeSheet(chosen, options), {
    show: (chosen) => businessTypesText(chosen, options.businessDivisions),
  }),
  userType: choice('用户类别', () => options.choose('userTypes'), nameDisplay),
  vipType: choice('会员类型', () => options.choose('vipTypes'), nameDisplay),
  isContractConfirm: field({
    title: '是否确认合同',
    empty: contractConfirmations.全部,
    draw: ({ title, value, change }) => (
      <>
        {buildTitle(title, { hasStar: false })}
        <div className={styles.choices} role="radiogroup" aria-label={title}>
          {Object.entries(contractConfirmations).map(([name, confirmation]) => (
            <Radio key={confirmation} name="isContractConfirm" checked={confirmation === value} onChange={() => change(confirmation)}>
              {name}
            </Radio>
          ))}
        </div>
      </>
    ),
  }),
  expires: period('过期时间', { isStacked: true }),
})

export function dealParams(filter: ValuesOf<ReturnType<typeof createDealFilter>>) {
  const { mobile, nickname, saleNickName, business, userType, vipType, isContractConfirm, expires } = filter
  return {
    mobile,
    nickname,
    saleNickName,
    vipType: vipType?.value ?? null,
    isContractConfirm: isContractConfirm === contractConfirmations.全部 ? null : isContractConfirm,
    businessDivisionTypes: [...(business?.businessDivisionTypes ?? [])],
    productLineTypes: [...(business?.productLineTypes ?? [])],
    userType: userType?.value ?? null,
    ...(expires.to && { vipEndTime: expires.to }),
    ...(expires.from && { vipBeginTime: expires.from }),
  }
}
