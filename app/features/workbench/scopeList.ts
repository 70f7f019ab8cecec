/**
 * `as const` keeps the literal values, so `Scope` is a union of these entries.
 */
export const scopeList = [
  { name: '本人及下属', value: '1' },
  { name: '只看本人', value: '2' },
  { name: '查看下属', value: '3' },
] as const
export type Scope = (typeof scopeList)[number]
