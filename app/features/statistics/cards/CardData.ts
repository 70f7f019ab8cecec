import type { BaseController, RequestVisibility } from '../../../core/BaseController'
import type { PageName } from '../../../core/pages/navigator'
import type { BaseResponse } from '../../../core/requests/BaseResponse'
import type { Schema } from '../../../records/mapping'
import type { Figure } from '../../../ui/cards/Figures'

/** A button on a card. It shows one part of the user's choice, such as the month, and lets the user change it. */
export interface Chip<Choice> {
  name: string
  text: (choice: Choice) => string
  /** Resolves to the new choice, or to undefined if the user cancels. */
  choose: (choice: Choice) => Promise<Choice | undefined>
}

/** The controller that loads the figures. */
export type CardOwner = BaseController & { readonly agentTenantType: number }

/** The choice that a card's figures depend on, and the chips to change it. */
export interface CardFilter<Choice> {
  getInitialChoice: () => Choice
  chips: (choice: Choice) => Chip<Choice>[]
  /** Loads parts that the choice lacks but the request needs. Returns undefined if nothing is missing. */
  completeChoice?: (choice: Choice, owner: CardOwner, visibility: RequestVisibility) => Promise<BaseResponse<Choice>> | undefined
}

export interface Bar {
  name: string
  value: number
}

/** The page with details about a card's figures. */
export interface ReportLink {
  route: PageName
  args?: unknown
}

/** The content of a card, below its title and chips. */
export interface CardContent {
  /** Shown in two columns. */
  figures?: Figure[]
  bars?: Bar[]
  /** Further cards below this one, each with a report of its own. */
  parts?: { title: string; figures: Figure[]; report: ReportLink }[]
}

/** Defines a card: its title, its choices, its request, and how to show the response. */
export interface CardData<Choice, Data> {
  title: string
  /** The permission that the user needs to see the card. */
  permission: string
  filter: CardFilter<Choice>
  method: 'get' | 'post'
  path: string
  /** Returns the request parameters, or null if there is nothing to request. */
  params: (choice: Choice) => Record<string, unknown> | null
  response: Schema<Data>
  /** `data` is null until there is a response. */
  content: (data: Data | null) => CardContent
  report?: (choice: Choice) => ReportLink
}
