/** The look of a state: in progress, waiting for someone, done, failed or closed. */
export type Tone = 'active' | 'warning' | 'done' | 'failed' | 'off'

export interface State<Action extends string = never> {
  name: string
  tone: Tone
  /** Possible actions, the main one first. */
  can?: readonly Action[]
}

/** Defines the states of orders, visits and the like by their number on the back end, for all tags, cards and buttons. */
export function defineStates<Action extends string = never>(table: Record<number, State<Action>>) {
  return {
    of: (status: number | string | bigint | null | undefined): State<Action> | undefined =>
      status === null || status === undefined || status === '' ? undefined : table[Number(status)],
  }
}
