import type { Figure } from '../../../ui/cards/Figures'

/** Returns the labelled values of a response. Missing ones are 0. */
export function figuresOf<Answer extends object>(answer: Answer | null, labels: Partial<Record<keyof Answer, string>>): Figure[] {
  return Object.entries(labels).map(([key, label]) => ({ label: label as string, value: String(answer?.[key as keyof Answer] ?? 0) }))
}
