import { reaction } from 'mobx'
import { readJson, writeJson } from '../../records/json'
import type { Kind } from '../../records/mapping'
import { accountStore } from '../account/accountStore'
import type { SingleAnswer } from './SingleAnswer'

/**
 * The phone keeps the last answer to what a start asks first, so that the next one shows it at once, until the new one has come. Ends by
 * what comes back.
 */
export function keepAnswer<Answer>(answer: SingleAnswer<Answer>, kind: Kind<Answer>, name: string) {
  const first = writeJson(answer.question)
  const { question, value } = (readJson((accountStore.get(name) as string | null) ?? 'null') ?? {}) as Record<string, unknown>
  const known = kind.fromJson(value)
  if (known !== null) answer.startWith(question, known)
  return reaction(
    () => answer.status === 'idle' && writeJson(answer.askedBy) === first && answer.value,
    (value) => value && accountStore.set(name, writeJson({ question: answer.askedBy, value: kind.toJson(value) })),
  )
}
