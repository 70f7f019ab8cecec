/** One choice of a picker: what is shown, and what is sent. */
export interface TypeLevel {
  name: string | null
  value: string | null
}

interface DictionaryEntry {
  dictLabel: string | null
  dictValue: string | null
}

export const typeLevelsOf = (entries: readonly DictionaryEntry[] | null | undefined): TypeLevel[] =>
  (entries ?? []).map(({ dictLabel, dictValue }) => ({ name: dictLabel, value: dictValue }))

export const userTypeList: TypeLevel[] = [
  { name: '个人', value: null },
  { name: '企业', value: null },
]
