import type { Figure } from '../../../ui/cards/Figures'

/** Returns the labelled values of a response. Missing ones are 0. */
export function figuresOf<Data extends object>(data: Data | null, labels: Partial<Record<keyof Data, string>>): Figure[] {
  return Object.entries(labels).map(([key, label]) => ({ label: label as string, value: String(data?.[key as keyof Data] ?? 0) }))
}
