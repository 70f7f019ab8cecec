import type { HumanModelDetailFormList } from '../../../records/digitalHuman'
import { writeJson } from '../../../records/json'

type Kind = 'line' | 'lines' | 'wheel' | 'oneOf' | 'anyOf'
const kinds: Record<string, Kind> = { 1: 'line', 2: 'lines', 3: 'wheel', 4: 'oneOf', 5: 'anyOf' }

export interface Answer {
  text: string
  /** The places of the chosen options. */
  chosen: number[]
}

/** One question of an assistant, and what the user answers to it. */
export class Question {
  readonly kind: Kind | undefined

  constructor(
    readonly item: HumanModelDetailFormList,
    readonly answer: Answer,
  ) {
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
    return this.isWritten ? this.answer.text.trim() !== '' : this.answer.chosen.length > 0
  }

  /** What has to be done yet. */
  get request() {
    return `请${this.isWritten ? '输入' : '选择'}${this.item.name ?? ''}`
  }

  get value(): string | null {
    const values = this.answer.chosen.map((place) => this.options[place]?.value ?? null)
    if (this.kind === 'anyOf') return values.map((value) => `${value ?? ''},`).join('')
    return this.kind === 'wheel' || this.kind === 'oneOf' ? (values[0] ?? null) : this.answer.text
  }
}

/** All answers as the assistants read them, in the order of the questions. */
export const answersText = (questions: Question[]) =>
  `{${questions.map(({ item, value }) => `${writeJson(String(item.field))}:${writeJson(value)}`).join(',')}}`
