import { expect, test } from 'vitest'
import { toasts } from '../../../core/pages/toast'
import { BillDictEntity } from '../../../records/configuration'
import { EvidenceLibTypeEntity } from '../../../records/evidence'
import { GiveEntity, SuperiorEntity, VipGoodsResVoList } from '../../../records/membershipGoods'
import { BillUserInfo2Entity, BillUserInfo2VipRecordList, SalePersonnelAgentList } from '../../../records/soldBills'
import { Attachment } from '../../../services/uploads/Attachment'
import { Form } from '../../../ui/forms/Form'
import { applyFoundAccounts, type MembershipSale, type SaleForm, type SaleKind } from './MembershipSale'
import { openingParams, upgradeParams } from './params'
import { fieldsToCheck, saleFields } from './saleFields'

const person = (userId: number, nickName: string) => SalePersonnelAgentList.create({ userId, nickName })
const superior = (staffId: number, staffLevel: number, nickName: string) => SuperiorEntity.create({ staffId, staffLevel, nickName })
const membership = (residueVipDay: number) => BillUserInfo2VipRecordList.create({ vipType: '2', residueVipDay })
const account = (id: number, vipRecordList = [membership(30)]) => BillUserInfo2Entity.create({ id, nickname: `账号${id}`, vipRecordList })
const line = (dictValue: string) => BillDictEntity.create({ dictValue })
const goods = VipGoodsResVoList.create({ id: 802, giveVipDays: '30', minPracticalMoney: 5000 })
const contractGroup = EvidenceLibTypeEntity.create({ key: 11, value: '服务合同' })
const uploadedFile = (name: string) => Object.assign(new Attachment({ path: name, name }), { url: `key/${name}` })

const createForm = (start: Partial<MembershipSale>): SaleForm =>
  new Form({ addCleanup: () => {} } as any, 'bill', saleFields({} as any), { start, isSecret: true })

/** A value for every field. */
const filledValues: Partial<MembershipSale> = {
  kind: 'opening',
  mobile: '13900000001',
  customer: '13900000001',
  account: account(1),
  membership: membership(31),
  salesperson: person(7, '陈雨晴'),
  outbound: person(8, '周志强'),
  followPer: '小李',
  supervisor: superior(9, 4, '林主任'),
  director: superior(10, 3, '何总监'),
  line: line('8'),
  openingGoods: goods,
  upgradeGoods: goods,
  openingDays: false,
  upgradeDays: false,
  openingGifts: false,
  upgradeGifts: false,
  openingGiveType: '1',
  upgradeGiveType: '2',
  isPaidToHeadOffice: true,
  isFeeWaived: true,
  vouchers: [uploadedFile('凭证.png')],
  amount: '9600',
  contracts: [{ group: contractGroup, files: [uploadedFile('合同.png')] }],
}
const createFullForm = (values: Partial<MembershipSale> = {}) => createForm({ ...filledValues, ...values })

const emptySale = createForm({}).values
type Name = keyof MembershipSale

/** Returns the names of the fields that are empty, as in a new form, except for `kind`. */
const emptyFieldsOf = ({ values }: SaleForm) =>
  (Object.keys(filledValues) as Name[]).filter(
    (name) => name !== 'kind' && JSON.stringify(values[name]) === JSON.stringify(emptySale[name]),
  )

const openingFields: Name[] = ['openingDays', 'openingGifts', 'openingGiveType', 'isFeeWaived']
const upgradeFields: Name[] = ['upgradeDays', 'upgradeGifts', 'upgradeGiveType']
const accountFields: Name[] = ['supervisor', 'director', 'openingGoods', 'upgradeGoods', ...openingFields, ...upgradeFields]

test.each<[description: string, name: Name, value: unknown, resetFields: Name[]]>([
  ['a digit of the phone number', 'mobile', '1390000000', []],
  ['the follow-up', 'followPer', '小王', []],
  ['the amount', 'amount', '1', ['openingGiveType', 'upgradeGiveType', 'isFeeWaived']],
  ['the salesperson', 'salesperson', person(1, '新'), ['supervisor', 'director']],
  ['the package', 'openingGoods', goods, openingFields],
  ['the membership', 'membership', BillUserInfo2VipRecordList.create(), ['upgradeGoods', ...upgradeFields]],
  ['the product line', 'line', line('1'), accountFields],
  ['the account', 'account', account(2), [...accountFields, 'membership', 'isPaidToHeadOffice', 'vouchers']],
])('changing %s resets the fields that depend on it, and no others', (_description, name, value, resetFields) => {
  const form = createFullForm()
  form.set(name, value)
  expect(emptyFieldsOf(form).sort()).toEqual([...resetFields].sort())
})

test('correcting the phone number keeps the form, but the number of another customer empties it', () => {
  const form = createFullForm()
  const sale = form.values
  applyFoundAccounts(form, [account(3), account(1)])
  expect([sale.account?.id, sale.membership?.residueVipDay, emptyFieldsOf(form)]).toEqual([1, 30, []])

  form.set('mobile', '13900000002')
  applyFoundAccounts(form, [])
  expect(emptyFieldsOf(form)).toEqual([])
  applyFoundAccounts(form, [account(4)])
  const { mobile, customer, account: foundAccount, ...rest } = sale
  expect([mobile, customer, foundAccount?.id]).toEqual(['13900000002', '13900000002', 4])
  expect({ ...emptySale, ...rest }).toEqual(emptySale)

  const formWithoutMembership = createFullForm()
  applyFoundAccounts(formWithoutMembership, [account(1, [])])
  expect(emptyFieldsOf(formWithoutMembership).sort()).toEqual(['membership', 'upgradeGoods', ...upgradeFields].sort())

  const formWithAmount = createForm({ amount: '500', mobile: '13900000001' })
  applyFoundAccounts(formWithAmount, [account(1)])
  expect(formWithAmount.values.amount).toBe('500')
})

const loadedData = {
  superiors: [superior(20, 3, '总监'), superior(21, 4, '旧主任'), superior(22, 4, '主任')],
  gifts: [GiveEntity.create()],
  fee: '714.1',
}
const files = [
  {
    groupId: 11,
    groupName: '服务合同',
    grouping: '服务合同',
    isCreate: '0',
    files: [{ fileName: '合同.png', fileUrl: 'key/合同.png', originalName: '合同.png' }],
  },
]
const commonParams = {
  agentId: 7,
  files,
  followPer: '小李',
  mobile: '13900000001',
  orderId: null,
  outboundId: 8,
  practicalMoney: '9600',
  uid: 1,
  type: null,
}

test.each<[description: string, values: Partial<MembershipSale>, sentFields: object]>([
  [
    'with all fields of the direct line',
    { openingGifts: true, openingDays: true },
    {
      giveType: '1',
      needGiveDays: true,
      needGiveGoods: true,
      ladingPaymentType: '1',
      paymentVoucherList: ['key/凭证.png'],
      commissionStaffList: [
        { staffId: 9, staffLevel: 4, nickName: '林主任' },
        { staffId: 10, staffLevel: 3, nickName: '何总监' },
      ],
    },
  ],
  [
    'with the default superiors',
    { supervisor: null, director: null, isPaidToHeadOffice: false },
    {
      ladingPaymentType: null,
      paymentVoucherList: [],
      commissionStaffList: [
        { staffId: 22, staffLevel: 4, nickName: '主任' },
        { staffId: 20, staffLevel: 3, nickName: '总监' },
      ],
    },
  ],
  [
    'of another line, without the fields that are hidden for it',
    { line: line('1') },
    { productLineType: '1', commissionStaffList: [], ladingPaymentType: null, paymentVoucherList: [] },
  ],
])('sends a new membership %s', (_description, values, sentFields) => {
  const expected = {
    ...commonParams,
    giveType: null,
    productLineType: '8',
    res: null,
    needGiveDays: false,
    needGiveGoods: false,
    vid: 802,
    ...sentFields,
  }
  const params = openingParams(createFullForm(values).values, loadedData)
  expect(params).toEqual({ ladingPaymentType: '1', paymentVoucherList: ['key/凭证.png'], ...expected })
})

test('sends an upgrade with the membership and its fee, but without the fields of a new membership', () =>
  expect(upgradeParams(createFullForm({ upgradeGifts: true }).values, loadedData)).toEqual({
    ...commonParams,
    needGiveDays: false,
    needGiveGoods: true,
    giveType: '2',
    billLadingMoney: '714.1',
    vipType: '2',
    vid: 802,
  }))

test.each<[values: Partial<MembershipSale>, opening: string | undefined, upgrade: string | undefined]>([
  [{}, undefined, undefined],
  [{ mobile: '1390000000' }, '请选择主体', '请选择主体'],
  [{ membership: null, contracts: [] }, undefined, '请选择需要升级的会员'],
  [{ line: line('1'), contracts: [{ group: contractGroup, files: [] }] }, '请上传合同', '请上传合同'],
  [{ salesperson: null, line: null }, '请选择业务员', '请选择业务员'],
  [{ line: null }, '请选择产品线', '请选择产品线'],
  [{ vouchers: [], amount: '' }, '请上传凭证', '请输入成交金额'],
  [{ amount: '1.2.3' }, '成交金额输入有误', '成交金额输入有误'],
  [{ openingGoods: null, upgradeGoods: null }, '请选择vip套餐', '请选择升级套餐'],
  [{ amount: '4999.99' }, '成交金额低于指导价', undefined],
])('shows what is missing or wrong with %j', (values, opening, upgrade) => {
  const errorTexts = (['opening', 'upgrade'] satisfies SaleKind[]).map((kind) => {
    toasts.queue = []
    createFullForm({ ...values, kind }).check(fieldsToCheck(kind))
    return toasts.queue[0]?.text
  })
  expect(errorTexts).toEqual([opening, upgrade])
})
