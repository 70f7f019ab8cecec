export type DictionaryEntry = readonly [dictValue: string, dictLabel: string]

/** Converts entries to the format of the back end's dictionaries. */
export const dictionaryRows = (dictType: string, entries: readonly DictionaryEntry[]) =>
  entries.map(([dictValue, dictLabel], index) => ({
    dictCode: 100 + index,
    dictSort: index + 1,
    dictType,
    dictValue,
    dictLabel,
    status: '0',
    default: false,
    params: {},
  }))
