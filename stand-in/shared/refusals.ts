/** A reason not to do what was asked for. Whoever asked gets it as the answer. */
export class Refusal extends Error {}

/** What is said where a field isn't right, and what is right: by itself, any text but spaces. */
export type Rule = string | [whyNot: string, right: RegExp | readonly unknown[] | ((value: any) => boolean)]

export const mobileRule: Rule = ['手机号格式不正确', /^1\d{10}$/]
export const dayRule: Rule = ['日期格式不正确', /^\d{4}-\d\d-\d\d/]
/** For what may be left out. */
export const isTextIfAny = (value: unknown) => value == null || typeof value === 'string'
export const isListIfAny = (value: unknown) => value == null || (Array.isArray(value) && value.every((item) => item != null))
export const isFile = (value: unknown) => value instanceof File && value.size > 0
/** An amount to be paid, as the app's forms write it. */
export const isYuan = (text: unknown) => typeof text === 'string' && /^\d+(\.\d{0,2})?$/.test(text) && Number(text) > 0

function isRight(value: unknown, rule: Rule) {
  const right = typeof rule === 'string' ? /\S/ : rule[1]
  if (right instanceof RegExp) return typeof value === 'string' && right.test(value)
  return typeof right === 'function' ? right(value) : right.includes(value)
}

/** What a request says, where all of it is right; else refuses it for the first field that isn't. */
export function checked(fields: Record<string, any>, rules: Record<string, Rule>) {
  for (const [name, rule] of Object.entries(rules))
    if (!isRight(fields[name], rule)) throw new Refusal(typeof rule === 'string' ? rule : rule[0])
  return fields
}

/** What somebody asks for. What isn't theirs to see is not there for them. */
export function askedFor<T>(found: T | undefined, whyNot: string, isTheirs: (one: T) => boolean = () => true): T {
  if (found === undefined || !isTheirs(found)) throw new Refusal(whyNot)
  return found
}

/** The same by its id, which may come as a number or as a text. */
export const withId = <T extends { id: unknown }>(all: T[], wanted: unknown, whyNot: string, isTheirs?: (one: T) => boolean) =>
  askedFor(
    all.find(({ id }) => String(id) === String(wanted)),
    whyNot,
    isTheirs,
  )
