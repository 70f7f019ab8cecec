import { observable } from 'mobx'
import type { HumanModelDetailFormList } from '../../../records/digitalHuman'
import { writeJson } from '../../../records/json'

type Kind = 'line' | 'lines' | 'wheel' | 'oneOf' | 'anyOf'
const kinds: Record<string, Kind> = { 1: 'line', 2: 'lines', 3: 'wheel', 4: 'oneOf', 5: 'anyOf' }

/** What the user answers to one question of an assistant. */
export class Question {
  readonly kind: Kind | undefined
  @observable accessor text = ''
  /** The places of the chosen options. */
  @observable accessor chosen: number[] = []

  constructor(readonly item: HumanModelDetailFormList) {
    this.kind = kinds[item.formType ?? '']
  }

  get options() {
    return this.item.options ?? []
  }

  get isRequired() {
    return this.item.isRequired === '1'
  }

  private get isWritten() {
    return this.kind === 'line' || this.kind === 'lines'
  }

  get isAnswered() {
    return this.isWritten ? this.text.trim() !== '' : this.chosen.length > 0
  }

  /** What has to be done yet. */
  get request() {
    return `请${this.isWritten ? '输入' : '选择'}${this.item.name ?? ''}`
  }

  get value(): string | null {
    const values = this.chosen.map((place) => this.options[place]?.value ?? null)
    if (this.kind === 'anyOf') return values.map((value) => `${value ?? ''},`).join('')
    return this.kind === 'wheel' || this.kind === 'oneOf' ? (values[0] ?? null) : this.text
  }
}

/** All answers as the assistants read them, in the order of the questions. */
export const answersText = (questions: Question[]) =>
  `{${questions.map(({ item, value }) => `${writeJson(String(item.field))}:${writeJson(value)}`).join(',')}}`
