import type { Figure } from '../../../ui/cards/Figures'

/** The values of an answer under their labels; 0 until they have come. */
export function figuresOf<Answer extends object>(answer: Answer | null, labels: Partial<Record<keyof Answer, string>>): Figure[] {
  return Object.entries(labels).map(([key, label]) => ({ label: label as string, value: String(answer?.[key as keyof Answer] ?? 0) }))
}
