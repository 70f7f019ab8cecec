import type { BaseController, Manner } from '../../../core/BaseController'
import type { PageName } from '../../../core/pages/navigator'
import type { BaseResponse } from '../../../core/requests/BaseResponse'
import type { Kind } from '../../../records/mapping'
import type { Figure } from '../../../ui/cards/Figures'

/** A button on a card that shows and changes one part of the choice. */
export interface Chip<Choice> {
  name: string
  text: (choice: Choice) => string
  /** Resolves to the new choice, or to undefined if the user cancels. */
  choose: (choice: Choice) => Promise<Choice | undefined>
}

/** The controller that loads the figures. */
export type Owner = BaseController & { readonly agentTenantType: number }

/** The choice that a card's figures depend on, and the chips to change it. */
export interface Choosing<Choice> {
  start: () => Choice
  chips: (choice: Choice) => Chip<Choice>[]
  /** Loads parts that the choice lacks but the request needs. Returns undefined if nothing is missing. */
  complete?: (choice: Choice, owner: Owner, manner: Manner) => Promise<BaseResponse<Choice>> | undefined
}

export interface Bar {
  name: string
  value: number
}

/** The page with details about a card's figures. */
export interface Report {
  route: PageName
  args?: unknown
}

/** The content of a card, below its title and chips. */
export interface CardContent {
  /** Shown in two columns. */
  figures?: Figure[]
  bars?: Bar[]
  /** Further cards below this one, each with a report of its own. */
  parts?: { title: string; figures: Figure[]; report: Report }[]
}

/** Defines a card: its title, its choices, its request, and how to show the response. */
export interface CardData<Choice, Answer> {
  title: string
  /** The permission that the user needs to see the card. */
  permission: string
  choosing: Choosing<Choice>
  method: 'get' | 'post'
  path: string
  /** Returns the request parameters, or null if there is nothing to request. */
  params: (choice: Choice) => Record<string, unknown> | null
  answer: Kind<Answer>
  /** `answer` is null until there is a response. */
  content: (answer: Answer | null) => CardContent
  report?: (choice: Choice) => Report
}
