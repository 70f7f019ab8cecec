import type { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import type { BillDictEntity } from '../../../records/configuration'
import { EvidenceLibTypeEntity } from '../../../records/evidence'
import { list } from '../../../records/mapping'
import { type BillUserInfo2VipRecordList, SalePersonnelEntity } from '../../../records/soldBills'
import { Offered, offeredDictionary } from '../../../ui/choices/Offered'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import { accountOf, type Bill, fillIn, type Kind } from './Bill'
import type { LookUp } from './LookUp'
import type { LookUps } from './lookUpsFor'

/** What can be chosen for a bill, and what the choice leads to. */
export class BillChoices {
  private readonly staff: Offered<SalePersonnelEntity>
  private readonly lines: Offered<BillDictEntity[]>
  private readonly contractGroups: Offered<EvidenceLibTypeEntity[]>

  constructor(
    private readonly owner: BaseController<any>,
    private readonly bill: Bill,
    private readonly found: LookUps,
  ) {
    this.staff = new Offered(owner, SalePersonnelEntity, '/appapi/agent/billLadingUnderling')
    this.lines = offeredDictionary(owner, 'product_line_type')
    this.contractGroups = new Offered(owner, list(EvidenceLibTypeEntity), '/appapi/billLading/contractGroupList')
  }

  readAhead() {
    void this.staff.readAhead()
    void this.lines.readAhead()
  }

  /** Opens what can be chosen as soon as the back end has said it. */
  private async chooseFrom<Item>(source: LookUp<any, Item[]>, show: (items: Item[]) => Promise<Item | undefined> | undefined) {
    const isThere = await this.owner.waitFor(source.isSettled())
    return isThere && this.owner.isOnTop ? show(source.answer ?? []) : undefined
  }

  account = async () => {
    const account = await this.chooseFrom(this.found.accounts, (accounts) =>
      showPickerModal(accounts, { selectPickerType: 'company', title: '请选择主体' }),
    )
    if (account && account.id !== this.bill.account?.id) fillIn(this.bill, 'account', account)
  }

  membership = (membership: BillUserInfo2VipRecordList) => {
    if (membership.isAllowUpgrade) fillIn(this.bill, 'membership', membership)
    else refuse('该套餐已超过可升级期限')
  }

  private person = (people: 'agentList' | 'outboundList', title?: string) =>
    this.staff.choose((staff) => showPickerModal(staff[people] ?? [], { selectPickerType: 'salesperson', title }))

  salesperson = async () => {
    const person = await this.person('agentList', '请选择业务员')
    if (person) fillIn(this.bill, 'salesperson', person)
  }
  outbound = async () => {
    const person = await this.person('outboundList')
    if (person) fillIn(this.bill, 'outbound', person)
  }
  superior = async (role: 'supervisor' | 'director') => {
    const person = await this.person('agentList', '请选择')
    if (person) fillIn(this.bill, role, { nickName: person.nickName, staffId: person.userId, staffLevel: null })
  }

  /** One for which there are no packages does not stay. */
  line = async (kind: Kind) => {
    const line = await this.lines.choose((lines) => showPickerModal(lines, { selectPickerType: 'productLine' }))
    if (!line) return
    fillIn(this.bill, 'line', line)
    const goods = this.found.goods[kind]
    if (goods.status === 'nothingAsked' || !(await this.owner.waitFor(goods.isSettled()))) return
    if (this.bill.line?.dictValue !== line.dictValue || this.ofLine(goods.answer ?? []).length) return
    fillIn(this.bill, 'line', null)
    refuse('没有该产品线的套餐')
  }

  private ofLine = <Goods extends { productLineType: number | null }>(goods: Goods[]) =>
    goods.filter(({ productLineType }) => String(productLineType) === this.bill.line?.dictValue)

  goods = async (kind: Kind) => {
    if (!accountOf(this.bill)) return void refuse('请选择主体')
    if (kind === 'upgrade' && !this.bill.membership) return void refuse('请选择需要升级的会员')
    if (!this.bill.line) return void refuse('请选择产品线')
    const goods = await this.chooseFrom(this.found.goods[kind], (all) => {
      const offered = this.ofLine(all)
      return offered.length ? showPickerModal(offered, { selectPickerType: 'vipGoods' }) : void refuse('没有该产品线的套餐')
    })
    if (goods) fillIn(this.bill, `${kind}Goods`, goods)
  }

  contractGroup = async () => {
    const group = await this.contractGroups.choose((groups) => showPickerModal(groups, { selectPickerType: 'contractGroup' }))
    if (!group) return
    if (this.bill.contracts.some((one) => one.group.key === group.key)) return void refuse('已存在的资源分组')
    this.bill.contracts.push({ group, files: [] })
  }
}
