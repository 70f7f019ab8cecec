import type { BillDictEntity } from '../../../records/configuration'
import type { BillUserInfo2VipRecordList } from '../../../records/soldBills'
import type { Attachment } from '../../../services/uploads/Attachment'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { amount, choice, field, hiddenField, text } from '../../../ui/forms/fields'
import { UploadedPhotos } from '../../../ui/media/UploadedPhotos'
import { Contracts } from './Contracts'
import type { LookUps } from './createSaleLookUps'
import { isAmount } from './fees'
import {
  accountOf,
  type ContractGroup,
  isDirectSale,
  type MembershipSale,
  needsVouchers,
  type SaleForm,
  type SaleKind,
} from './MembershipSale'
import { Memberships, noMembershipText } from './Memberships'
import { superiorOf } from './params'
import type { SalePhotos } from './SalePhotos'
import type { SalePickers } from './SalePickers'

/** What the fields use when they are drawn or tapped. The properties are not set yet when `saleFields` is called. */
interface SaleFormParts {
  form: SaleForm
  lookUps: LookUps
  pickers: SalePickers
  files: SalePhotos
}

/** For which kinds of sales a field is checked, in the order in which faults are reported. */
const checks: Record<keyof MembershipSale, SaleKind | 'both' | 'never'> = {
  mobile: 'both',
  membership: 'upgrade',
  contracts: 'both',
  salesperson: 'both',
  line: 'both',
  vouchers: 'opening',
  amount: 'both',
  openingGoods: 'opening',
  upgradeGoods: 'upgrade',
  kind: 'never',
  customer: 'never',
  account: 'never',
  outbound: 'never',
  followPer: 'never',
  supervisor: 'never',
  director: 'never',
  openingDays: 'never',
  upgradeDays: 'never',
  openingGifts: 'never',
  upgradeGifts: 'never',
  openingGiveType: 'never',
  upgradeGiveType: 'never',
  isPaidToHeadOffice: 'never',
  isFeeWaived: 'never',
}
export const fieldsToCheck = (kind: SaleKind) =>
  (Object.keys(checks) as (keyof MembershipSale)[]).filter((name) => [kind, 'both'].includes(checks[name]))

const maxVouchers = 16
const accountHint = '请选择主体'
const hasAccount = (sale: MembershipSale) => accountOf(sale) !== null
const validateAmount = (value: string, { kind, openingGoods }: MembershipSale) => {
  if (!isAmount(value)) return '成交金额输入有误'
  return kind === 'opening' && Number(value) < (openingGoods?.minPracticalMoney ?? 0) ? '成交金额低于指导价' : undefined
}

const getNickName = (person: { nickName: string | null }) => person.nickName
const goodsOptions = { hint: '请选择购买的VIP年限', show: ({ info }: { info: string | null }) => info }

/** A superior: the default one, until the salesperson chooses another. */
const superiorField = (parts: SaleFormParts, role: 'supervisor' | 'director', title: string) => {
  const getName = () => superiorOf(parts.form.values, role, parts.lookUps.superiors.currentValue ?? [])?.nickName
  return choice(title, () => parts.pickers.superior(), {
    hint: '请选择',
    show: getNickName,
    otherwise: getName,
    when: () => getName() !== undefined,
    resetBy: ['account', 'salesperson', 'line'],
  })
}

/** To add a field, also add it to `MembershipSale`, to `checks`, to a card, and to `openingParams` or `upgradeParams`. */
export const saleFields = (parts: SaleFormParts): SaleForm['fields'] => ({
  kind: hiddenField<SaleKind>('opening'),
  mobile: text('用户手机', {
    hint: '请输入手机号',
    missing: accountHint,
    validate: (_, sale) => (hasAccount(sale) ? undefined : accountHint),
    keyboardType: 'phone',
    allowed: /\d/,
  }),
  customer: hiddenField(''),
  account: choice('选择主体', () => parts.pickers.account(), {
    hint: accountHint,
    show: ({ nickname }) => nickname,
    when: hasAccount,
    resetBy: ['customer'],
  }),
  membership: field<BillUserInfo2VipRecordList | null>({
    title: '会员',
    empty: null,
    isEmpty: () => false,
    validate: (chosen, sale) => (chosen ? undefined : accountOf(sale)?.vipRecordList?.length ? '请选择需要升级的会员' : noMembershipText),
    resetBy: ['account'],
    draw: ({ value, change }) => <Memberships account={accountOf(parts.form.values)} chosen={value} onChoose={change} />,
  }),
  salesperson: choice('业务员', () => parts.pickers.salesperson(), { show: getNickName, resetBy: ['customer'] }),
  supervisor: superiorField(parts, 'supervisor', '销售主任'),
  director: superiorField(parts, 'director', '销售总监'),
  outbound: choice('外访经理', () => parts.pickers.outbound(), { must: false, show: getNickName, resetBy: ['customer'] }),
  followPer: text('随访人员', { must: false, resetBy: ['customer'] }),
  line: choice<BillDictEntity | null>('产品线', () => parts.pickers.line(), { show: (line) => line?.dictLabel, resetBy: ['customer'] }),
  openingGoods: choice('购买', () => parts.pickers.goods('opening'), {
    ...goodsOptions,
    missing: '请选择vip套餐',
    resetBy: ['account', 'line'],
  }),
  upgradeGoods: choice('套餐升级', () => parts.pickers.goods('upgrade'), {
    ...goodsOptions,
    missing: '请选择升级套餐',
    resetBy: ['membership', 'line'],
  }),
  openingDays: hiddenField(true, { resetBy: ['openingGoods'] }),
  upgradeDays: hiddenField(true, { resetBy: ['upgradeGoods'] }),
  openingGifts: hiddenField(true, { resetBy: ['openingGoods'] }),
  upgradeGifts: hiddenField(true, { resetBy: ['upgradeGoods'] }),
  openingGiveType: hiddenField<string | null>(null, { resetBy: ['openingGoods', 'amount'] }),
  upgradeGiveType: hiddenField<string | null>(null, { resetBy: ['upgradeGoods', 'amount'] }),
  isPaidToHeadOffice: hiddenField(false, { resetBy: ['account'] }),
  isFeeWaived: hiddenField(false, { resetBy: ['isPaidToHeadOffice', 'openingGoods', 'amount'] }),
  vouchers: field<Attachment[]>({
    title: '凭证截图',
    missing: '请上传凭证',
    empty: [],
    isEmpty: ({ length }) => length === 0,
    when: needsVouchers,
    resetBy: ['account'],
    draw: ({ title }) => (
      <>
        {buildTitle(title)}
        <UploadedPhotos photos={parts.files.vouchers} max={maxVouchers} addText="添加凭证" onAdd={parts.files.addVouchers} />
      </>
    ),
  }),
  amount: amount('实际成交金额', { hint: '请输入金额', missing: '请输入成交金额', validate: validateAmount, resetBy: ['customer'] }),
  contracts: field<ContractGroup[]>({
    title: '合同资料',
    missing: '请上传合同',
    empty: [],
    must: (sale: MembershipSale) => sale.kind === 'upgrade' || !isDirectSale(sale),
    isEmpty: (groups) => groups.every(({ files }) => files.length === 0),
    resetBy: ['customer'],
    draw: ({ value, title, must }) => (
      <Contracts contracts={value} title={title} must={must} files={parts.files} onAddGroup={parts.pickers.contractGroup} />
    ),
  }),
})
