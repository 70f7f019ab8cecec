/** How a state looks: under way, waiting for somebody, done, gone wrong, or over. */
export type Tone = 'active' | 'warning' | 'done' | 'failed' | 'off'

export interface State<Action extends string = never> {
  name: string
  tone: Tone
  /** What can be done in it, the main thing first. */
  can?: readonly Action[]
}

/** The states of an order, a visit and the like, by the number that the back end has for each. Its tag, card and buttons read them here. */
export function states<Action extends string = never>(table: Record<number, State<Action>>) {
  return {
    of: (status: number | string | bigint | null | undefined): State<Action> | undefined =>
      status === null || status === undefined || status === '' ? undefined : table[Number(status)],
  }
}
