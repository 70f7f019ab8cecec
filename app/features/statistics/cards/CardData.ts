import type { BaseController, Manner } from '../../../core/BaseController'
import type { PageName } from '../../../core/pages/navigator'
import type { BaseResponse } from '../../../core/requests/BaseResponse'
import type { Kind } from '../../../records/mapping'
import type { Figure } from '../../../ui/cards/Figures'

/** One thing that the user can choose on a card. */
export interface Chip<Choice> {
  name: string
  text: (choice: Choice) => string
  /** Answers the new choice, and nothing when the user leaves. */
  choose: (choice: Choice) => Promise<Choice | undefined>
}

/** Who asks for a card's figures. */
export type Owner = BaseController & { readonly agentTenantType: number }

/** What a card's figures are of, and how the user changes that. */
export interface Choosing<Choice> {
  start: () => Choice
  chips: (choice: Choice) => Chip<Choice>[]
  /** Asks for what the figures can't be asked for without, where the choice lacks that. */
  complete?: (choice: Choice, owner: Owner, manner: Manner) => Promise<BaseResponse<Choice>> | undefined
}

export interface Bar {
  name: string
  value: number
}

/** A page that tells more about a card's figures. */
export interface Report {
  route: PageName
  args?: unknown
}

/** What stands below the head of a card. */
export interface CardContent {
  /** Two to a row. */
  figures?: Figure[]
  bars?: Bar[]
  /** Cards in the card, each with a report of its own. */
  parts?: { title: string; figures: Figure[]; report: Report }[]
}

/** A card is what it is called, what can be chosen, whom it asks, and how it shows the answer. */
export interface CardData<Choice, Answer> {
  title: string
  /** The key without which the card is not there. */
  permission: string
  choosing: Choosing<Choice>
  method: 'get' | 'post'
  path: string
  /** null where the choice leaves nothing to ask for. */
  params: (choice: Choice) => Record<string, unknown> | null
  answer: Kind<Answer>
  /** Also of no answer, before there is one. */
  content: (answer: Answer | null) => CardContent
  report?: (choice: Choice) => Report
}
