import type { BaseController } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import type { BillDictEntity } from '../../../records/configuration'
import { EvidenceLibTypeEntity } from '../../../records/evidence'
import { list } from '../../../records/mapping'
import type { SuperiorEntity } from '../../../records/membershipGoods'
import { SalePersonnelEntity } from '../../../records/soldBills'
import { dictionaryOptions, RemoteOptions } from '../../../ui/choices/RemoteOptions'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { LookUps } from './createSaleLookUps'
import type { LookUp } from './LookUp'
import { accountOf, type MembershipSale, type SaleForm, type SaleKind } from './MembershipSale'

export class SalePickers {
  private readonly staff: RemoteOptions<SalePersonnelEntity>
  private readonly lines: RemoteOptions<BillDictEntity[]>
  private readonly contractGroups: RemoteOptions<EvidenceLibTypeEntity[]>
  private readonly sale: MembershipSale

  constructor(
    private readonly controller: BaseController<any>,
    private readonly form: SaleForm,
    private readonly lookUps: LookUps,
  ) {
    this.sale = form.values
    this.staff = new RemoteOptions(controller, SalePersonnelEntity, '/appapi/agent/billLadingUnderling')
    this.lines = dictionaryOptions(controller, 'product_line_type')
    this.contractGroups = new RemoteOptions(controller, list(EvidenceLibTypeEntity), '/appapi/billLading/contractGroupList')
  }

  preload() {
    void this.staff.preload()
    void this.lines.preload()
  }

  /** Opens a picker as soon as its items have loaded. */
  private async chooseFrom<Item>(source: LookUp<any, Item[]>, show: (items: Item[]) => Promise<Item | undefined> | undefined) {
    const isLoaded = (await this.controller.showLoadingDuring(source.ensureLoadedOrShowError())) && source.hasCurrentValue
    return isLoaded && this.controller.isOnTop ? show(source.currentValue ?? []) : undefined
  }

  account = async () => {
    const account = await this.chooseFrom(this.lookUps.accounts, (accounts) =>
      showPickerModal(accounts, { selectPickerType: 'company', title: '请选择主体' }),
    )
    return account?.id === this.sale.account?.id ? undefined : account
  }

  private pickPerson = (listName: 'agentList' | 'outboundList', title?: string) =>
    this.staff.choose((staff) => showPickerModal(staff[listName] ?? [], { selectPickerType: 'salesperson', title }))

  salesperson = () => this.pickPerson('agentList', '请选择业务员')
  outbound = () => this.pickPerson('outboundList')
  superior = async (): Promise<SuperiorEntity | undefined> => {
    const person = await this.pickPerson('agentList', '请选择')
    return person && { nickName: person.nickName, staffId: person.userId, staffLevel: null }
  }

  /** Sets the product line without waiting for its packages, so that the user can change it meanwhile. */
  line = async (): Promise<undefined> => {
    const line = await this.lines.choose((lines) => showPickerModal(lines, { selectPickerType: 'productLine' }))
    if (!line) return
    this.form.set('line', line)
    void this.resetLineWithoutPackages(line)
  }

  /** Resets the product line if it has no packages. */
  private async resetLineWithoutPackages(line: BillDictEntity) {
    const goods = this.lookUps.goods[this.sale.kind]
    if (!(await this.controller.showLoadingDuring(goods.ensureLoadedOrShowError())) || !goods.hasCurrentValue) return
    if (this.sale.line?.dictValue !== line.dictValue || goods.currentValue?.some(belongsToLine(line))) return
    this.form.set('line', null)
    showErrorToast('没有该产品线的套餐')
  }

  goods = async (kind: SaleKind) => {
    const { sale } = this
    if (!accountOf(sale)) return void showErrorToast('请选择主体')
    if (kind === 'upgrade' && !sale.membership) return void showErrorToast('请选择需要升级的会员')
    if (!sale.line) return void showErrorToast('请选择产品线')
    return this.chooseFrom(this.lookUps.goods[kind], (packages) => {
      const { line } = sale // the line may have changed while the packages were loading
      if (!line) return undefined
      const packagesOfLine = packages.filter(belongsToLine(line))
      return packagesOfLine.length
        ? showPickerModal(packagesOfLine, { selectPickerType: 'vipGoods' })
        : void showErrorToast('没有该产品线的套餐')
    })
  }

  contractGroup = async () => {
    const group = await this.contractGroups.choose((groups) => showPickerModal(groups, { selectPickerType: 'contractGroup' }))
    if (!group) return
    if (this.sale.contracts.some((contract) => contract.group.key === group.key)) return void showErrorToast('已存在的资源分组')
    this.sale.contracts.push({ group, files: [] })
  }
}

const belongsToLine =
  ({ dictValue }: BillDictEntity) =>
  ({ productLineType }: { productLineType: number | null }) =>
    String(productLineType) === dictValue
