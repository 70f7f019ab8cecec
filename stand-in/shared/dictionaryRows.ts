export type Entry = readonly [dictValue: string, dictLabel: string]

/** Entries as the back end's dictionaries write them. */
export const dictionaryRows = (dictType: string, entries: readonly Entry[]) =>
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
