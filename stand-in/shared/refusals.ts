/** Thrown to refuse a request. The message is shown to the user. */
export class Refusal extends Error {}

/**
 * The error text for a field, and the condition for valid values. Without a condition, the field must be a text that isn't blank.
 */
export type Rule = string | [reason: string, allowed: RegExp | readonly unknown[] | ((value: any) => boolean)]

export const mobileRule: Rule = ['手机号格式不正确', /^1\d{10}$/]
export const dayRule: Rule = ['日期格式不正确', /^\d{4}-\d\d-\d\d/]
export const isOptionalText = (value: unknown) => value == null || typeof value === 'string'
export const isOptionalList = (value: unknown) => value == null || (Array.isArray(value) && value.every((item) => item != null))
export const isFile = (value: unknown) => value instanceof File && value.size > 0
/** Whether the text is an amount above 0 with up to two decimals. */
export const isYuan = (text: unknown) => typeof text === 'string' && /^\d+(\.\d{0,2})?$/.test(text) && Number(text) > 0

function isValid(value: unknown, rule: Rule) {
  const allowed = typeof rule === 'string' ? /\S/ : rule[1]
  if (allowed instanceof RegExp) return typeof value === 'string' && allowed.test(value)
  return typeof allowed === 'function' ? allowed(value) : allowed.includes(value)
}

/** Returns the fields if they follow the rules. Otherwise refuses the request because of the first invalid one. */
export function validate(fields: Record<string, any>, rules: Record<string, Rule>) {
  for (const [name, rule] of Object.entries(rules))
    if (!isValid(fields[name], rule)) throw new Refusal(typeof rule === 'string' ? rule : rule[0])
  return fields
}

/** Returns the record. Refuses the request if there is none, or the user may not see it. */
export function requireFound<T>(item: T | undefined, reason: string, isAllowed: (item: T) => boolean = () => true): T {
  if (item === undefined || !isAllowed(item)) throw new Refusal(reason)
  return item
}

/** Like `requireFound`, but finds the record by id, which may be a number or a text. */
export const requireById = <T extends { id: unknown }>(rows: T[], wantedId: unknown, reason: string, isAllowed?: (row: T) => boolean) =>
  requireFound(
    rows.find(({ id }) => String(id) === String(wantedId)),
    reason,
    isAllowed,
  )
