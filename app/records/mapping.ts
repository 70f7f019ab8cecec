/** How a JSON value becomes a value of the app, and the way back. What does not convert becomes null and costs only its field. */
export class Kind<T> {
  constructor(
    readonly name: string,
    readonly fromJson: (json: unknown) => T | null,
    readonly toJson: (value: T) => unknown = (value) => value,
  ) {}

  /** The same kind, with a value for records that lack the key. */
  or(start: T): StartingKind<T> {
    return new StartingKind(this, start)
  }
}

export class StartingKind<T> extends Kind<T> {
  constructor(
    kind: Kind<T>,
    readonly start: T,
  ) {
    super(kind.name, kind.fromJson, kind.toJson)
  }
}

export type ValueOf<K> = K extends Kind<infer T> ? T : never

/** A whole number that came as a floating-point one: its text says so, "12.0"; as a number it is 12. */
export class WholeDouble extends Number {
  override toString() {
    return decimalText(this.valueOf())
  }
}

/** Changes, in place, what the objects and lists of a JSON value hold. */
export function changeLeaves(json: unknown, change: (leaf: unknown) => unknown): unknown {
  if (typeof json !== 'object' || json === null || json instanceof WholeDouble) return change(json)
  const parts = json as Record<string, unknown>
  for (const key in parts) {
    const changed = changeLeaves(parts[key], change)
    if (changed !== parts[key]) parts[key] = changed
  }
  return json
}

/** A JSON value as it is used without a kind: its numbers are numbers. */
export const plain = (json: unknown) => changeLeaves(json, (leaf) => (leaf instanceof WholeDouble ? leaf.valueOf() : leaf))

/** The text that a value is shown and compared as. */
export function textForm(value: unknown): string {
  if (value instanceof WholeDouble) return String(value)
  if (Array.isArray(value)) return `[${value.map(textForm).join(', ')}]`
  if (typeof value === 'object' && value !== null) {
    return `{${Object.entries(value)
      .map(([key, one]) => `${key}: ${textForm(one)}`)
      .join(', ')}}`
  }
  return String(value)
}

/** A floating-point number as it stands: 12 reads "12.0". */
export function decimalText(value: number): string {
  const text = String(value)
  return /^-?\d+$/.test(text) ? `${text}.0` : text
}

const decimal = /^\s*[-+]?(?:\d+\.?\d*|\.\d+)(?:[eE][-+]?\d+)?\s*$/
const whole = /^\s*[-+]?(?:\d+|0[xX][\da-fA-F]+)\s*$/

function readDecimal(json: unknown): number | null {
  if (typeof json === 'number') return json
  const text = textForm(json)
  return decimal.test(text) ? Number(text) : null
}

function readWhole(json: unknown): number | null {
  if (typeof json === 'number') return Math.trunc(json)
  const text = textForm(json)
  if (!whole.test(text)) {
    const number = readDecimal(text)
    return number === null ? null : Math.trunc(number)
  }
  const sign = text.trim().startsWith('-') ? -1 : 1
  return sign * Number(text.trim().replace(/^[-+]/, ''))
}

/** A number that names something: compared, shown and sent back, never computed with. It may be longer than JavaScript's numbers keep. */
function readId(json: unknown): number | bigint | null {
  if (typeof json === 'bigint') return json
  if (typeof json === 'number') return Math.trunc(json)
  const text = textForm(json).trim()
  if (!/^-?\d+$/.test(text)) return readWhole(json)
  return Number.isSafeInteger(Number(text)) ? Number(text) : BigInt(text)
}

const orNull =
  <T>(read: (json: unknown) => T | null) =>
  (json: unknown) =>
    json === null || json === undefined ? null : read(json)

const otherAsText = orNull(textForm)
export const text = new Kind<string>('text', (json) => (typeof json === 'string' ? json : otherAsText(json)))
export const integer = new Kind<number>('integer', orNull(readWhole))
export const double = new Kind<number>('floating-point number', orNull(readDecimal))
/** An amount shown without a needless fraction: 12 stays "12" on the screen, where a `double` is written "12.0". */
export const money = new Kind<number>('money', double.fromJson)
/** A price in fen is a whole number, all the way. One that can't be read is NaN: it is not for nothing. */
export const fen = new Kind<number>(
  'fen',
  orNull((json) => {
    if (json === '' || typeof json === 'number') return readWhole(json)
    const price = readDecimal(json)
    return Number.isInteger(price) ? price : Number.NaN
  }),
)
export const id = new Kind<number | bigint>('id', orNull(readId))
export const boolean = new Kind<boolean>(
  'boolean',
  orNull((json) => (typeof json === 'boolean' ? json : ['1', 'true'].includes(textForm(json)))),
)
export const any = new Kind<any>('any', (json) => plain(json) ?? null)
export const map = new Kind<Record<string, any>>('map', (json) => (isObject(json) ? (plain(json) as Record<string, any>) : null))

/** Neither a list nor null, nor a number in its exact form. */
export function isObject(json: unknown): json is Record<string, any> {
  return typeof json === 'object' && json !== null && !Array.isArray(json) && !(json instanceof WholeDouble)
}

/** A list is complete or empty: one item that does not convert empties it. */
export function list<T>(item: Kind<T>): Kind<T[]> {
  return new Kind(
    `list of ${item.name}`,
    orNull((json) => {
      if (!Array.isArray(json)) return []
      const values: T[] = []
      for (const one of json) {
        const value = item.fromJson(one)
        if (value === null) return []
        values.push(value)
      }
      return values
    }),
    (values) => values.map((value) => item.toJson(value)),
  )
}

/** For a record that holds records of its own kind; its type has to be written out. */
export function lazy<T>(kind: () => Kind<T>): Kind<T> {
  return new Kind(
    'record',
    (json) => kind().fromJson(json),
    (value) => kind().toJson(value),
  )
}

type Fields = Record<string, Kind<any>>
type Values<F extends Fields> = { -readonly [K in keyof F]: F[K] extends StartingKind<infer T> ? T : ValueOf<F[K]> | null }

export class RecordKind<T extends object> extends Kind<T> {
  /** A record with the given fields, every other at its starting value. */
  readonly create: (values?: Partial<T>) => T

  constructor(
    name: string,
    readonly fields: Fields,
  ) {
    const kinds = new Map(Object.entries(fields))
    const readers = new Map([...kinds].map(([field, { fromJson }]) => [field, fromJson]))
    const starts = Object.fromEntries([...kinds].map(([field, kind]) => [field, kind instanceof StartingKind ? kind.start : null]))
    const structured = Object.keys(starts).filter((field) => typeof starts[field] === 'object' && starts[field] !== null)
    const empty = () => {
      const record: any = { ...starts }
      for (const field of structured) record[field] = structuredClone(starts[field])
      return record
    }
    super(
      name,
      (json) => {
        if (!isObject(json)) return null
        const record = empty()
        // By the keys that came: most records hold far more fields than an answer fills.
        for (const field in json) {
          const value = readers.get(field)?.(json[field]) ?? null
          if (value !== null) record[field] = value
        }
        return record
      },
      (record: any) => {
        const json: Record<string, unknown> = {}
        for (const [field, kind] of kinds) json[field] = record[field] == null ? null : kind.toJson(record[field])
        return json
      },
    )
    this.create = (values) => Object.assign(empty(), values)
  }
}

/** Declares a record: one line a field, named and ordered as it travels. The name says in messages which record it is, and is unique. */
export function record<F extends Fields>(name: string, fields: F): RecordKind<Values<F>> {
  return new RecordKind(name, fields)
}

/** One page of a list, as the back end usually gives it. */
export const pageOf = <T>(name: string, row: Kind<T>) =>
  record(name, { hasNext: boolean, pages: integer, records: list(row), total: integer })
