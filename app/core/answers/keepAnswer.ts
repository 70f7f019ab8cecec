import { reaction } from 'mobx'
import { readJson, writeJson } from '../../records/json'
import type { Kind } from '../../records/mapping'
import { accountStore } from '../account/accountStore'
import type { SingleAnswer } from './SingleAnswer'

/**
 * Stores the value that the app loads at its start, so that the next start shows it until the new one has loaded. Returns a
 * function that ends this.
 */
export function keepAnswer<Answer>(answer: SingleAnswer<Answer>, kind: Kind<Answer>, name: string) {
  const first = writeJson(answer.question)
  const { question, value } = (readJson((accountStore.get(name) as string | null) ?? 'null') ?? {}) as Record<string, unknown>
  const stored = kind.fromJson(value)
  if (stored !== null) answer.startWith(question, stored)
  return reaction(
    () => answer.status === 'idle' && writeJson(answer.askedBy) === first && answer.value,
    (value) => value && accountStore.set(name, writeJson({ question: answer.askedBy, value: kind.toJson(value) })),
  )
}
