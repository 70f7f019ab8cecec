import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { BillKindEntity, BillTagEntity, type BillTypeEntity } from '../../../records/marketBills'
import { RemoteOptions } from '../../../ui/choices/RemoteOptions'
import { Form } from '../../../ui/forms/Form'
import { showChoices } from '../shared/showChoices'
import { type ChosenKind, type ChosenTags, emptyOrderParams, publishFields, type TagKind, tagKinds } from './publishFields'

type PublishValues = Form<ReturnType<typeof publishFields>>['values']

const createTagOptions = (controller: BaseController<any>, tagKind: TagKind) =>
  new RemoteOptions(controller, list(BillTagEntity), `/appapi/tag/getSelectData/${tagKind}`)

/** Returns the texts that a restored draft contains for the text fields in the sheets of options. */
const typedTextsIn = ({ kind, availableData, specialRequirement }: PublishValues) => ({
  kind: kind && kind.id === null ? kind.name : '',
  available_data: availableData?.other ?? '',
  special_requirement: specialRequirement?.other ?? '',
})

/** An order that the user publishes. The page is opened with its type. */
export class PublishBillController extends BaseController<{ type?: BillTypeEntity } | undefined> {
  private readonly type = this.args?.type
  private readonly kinds = new RemoteOptions(
    this,
    list(BillKindEntity),
    `/appapi/lawMarketBizKind/getChildrenList/${this.type?.code ?? ''}`,
  )
  private readonly tags = {
    available_data: createTagOptions(this, 'available_data'),
    special_requirement: createTagOptions(this, 'special_requirement'),
  }
  readonly form = new Form(
    this,
    `publish ${this.type?.id ?? ''}`,
    publishFields(this.type, { kind: () => this.chooseKind(), tags: (tagKind) => this.chooseTags(tagKind) }),
    { allowsEmptyFields: true, pack: (params) => ({ lawMarketTopBizKindId: this.type?.id ?? null, ...emptyOrderParams, ...params }) },
  )
  /** The contents of the text fields in the sheets. They are kept even if a sheet is closed without "确定". */
  private readonly typedTexts = observable(typedTextsIn(this.form.values))

  override onInit() {
    void this.kinds.preload()
    if (this.type?.id === 2) for (const tags of Object.values(this.tags)) void tags.preload()
  }

  private typedTextFor(name: keyof typeof this.typedTexts) {
    const { typedTexts } = this
    return {
      get value() {
        return typedTexts[name]
      },
      onChange: (text: string) => {
        typedTexts[name] = text
      },
    }
  }

  private chooseKind() {
    return this.kinds.choose(async (kinds) => {
      let chosenKind: ChosenKind | null | undefined
      const setChosenKind = (kind: ChosenKind | null) => {
        chosenKind = kind
        return true
      }
      await showChoices('请选择类型', {
        choices: kinds,
        name: ({ name }) => name,
        isChosen: ({ id }) => id === this.form.values.kind?.id,
        onTap: ({ id, name }) => setChosenKind({ id, name: name ?? '' }),
        other: this.typedTextFor('kind'),
        onSure: () => setChosenKind(this.typedTexts.kind ? { id: null, name: this.typedTexts.kind } : null),
      })
      return chosenKind
    })
  }

  /** Selected tags apply only after "确定". */
  private chooseTags(tagKind: TagKind): Promise<ChosenTags | undefined> {
    return this.tags[tagKind].choose(async (tags) => {
      const chosenTags = this.form.values[tagKind === 'available_data' ? 'availableData' : 'specialRequirement']
      const tickedIds = observable.set(chosenTags?.tags.map(({ id }) => id) ?? [])
      const isConfirmed = await showChoices(`请选择${tagKinds[tagKind]}`, {
        choices: tags,
        name: ({ tagKey }) => tagKey,
        isChosen: ({ id }) => tickedIds.has(id),
        onTap: ({ id }) => void (tickedIds.delete(id) || tickedIds.add(id)),
        other: this.typedTextFor(tagKind),
        onSure: () => true,
      })
      if (!isConfirmed) return undefined
      const byId = new Map(tags.map(({ id, tagKey }) => [id, { id, tagKey }]))
      return { tags: [...tickedIds].flatMap((id) => byId.get(id) ?? []), other: this.typedTexts[tagKind] }
    })
  }

  publish = () => this.form.send('/appapi/lawMarketOrder/add', {}, '发布成功')
}
