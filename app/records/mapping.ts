/** Converts a JSON value to a value of the app, and back. If that is impossible, only this field of its record becomes null. */
export class Schema<T> {
  constructor(
    readonly name: string,
    readonly fromJson: (json: unknown) => T | null,
    readonly toJson: (value: T) => unknown = (value) => value,
  ) {}

  /** The same schema with a default value, for records where the field is missing or invalid. */
  or(defaultValue: T): SchemaWithDefault<T> {
    return new SchemaWithDefault(this, defaultValue)
  }
}

export class SchemaWithDefault<T> extends Schema<T> {
  constructor(
    schema: Schema<T>,
    readonly defaultValue: T,
  ) {
    super(schema.name, schema.fromJson, schema.toJson)
  }
}

export type ValueOf<K> = K extends Schema<infer T> ? T : never

/** A whole number that JSON contains as a decimal, such as 12.0. Its text is "12.0", and its value is 12. */
export class WholeDouble extends Number {
  override toString() {
    return decimalText(this.valueOf())
  }
}

/** Changes all values inside the objects and arrays of a JSON value, in place. */
export function changeLeaves(json: unknown, change: (leaf: unknown) => unknown): unknown {
  if (typeof json !== 'object' || json === null || json instanceof WholeDouble) return change(json)
  const parts = json as Record<string, unknown>
  for (const key in parts) {
    const changedValue = changeLeaves(parts[key], change)
    if (changedValue !== parts[key]) parts[key] = changedValue
  }
  return json
}

/** Replaces each `WholeDouble` in a JSON value by a number, for use without a schema. */
export const plain = (json: unknown) => changeLeaves(json, (leaf) => (leaf instanceof WholeDouble ? leaf.valueOf() : leaf))

/** Converts any JSON value to a text to show or compare. */
export function textForm(value: unknown): string {
  if (value instanceof WholeDouble) return String(value)
  if (Array.isArray(value)) return `[${value.map(textForm).join(', ')}]`
  if (typeof value === 'object' && value !== null) {
    return `{${Object.entries(value)
      .map(([key, item]) => `${key}: ${textForm(item)}`)
      .join(', ')}}`
  }
  return String(value)
}

/** Writes a number with at least one decimal place: 12 becomes "12.0". */
export function decimalText(value: number): string {
  const text = String(value)
  return /^-?\d+$/.test(text) ? `${text}.0` : text
}

const decimalPattern = /^\s*[-+]?(?:\d+\.?\d*|\.\d+)(?:[eE][-+]?\d+)?\s*$/
const wholePattern = /^\s*[-+]?(?:\d+|0[xX][\da-fA-F]+)\s*$/

function readDecimal(json: unknown): number | null {
  if (typeof json === 'number') return json
  const text = textForm(json)
  return decimalPattern.test(text) ? Number(text) : null
}

function readWhole(json: unknown): number | null {
  if (typeof json === 'number') return Math.trunc(json)
  const text = textForm(json)
  if (!wholePattern.test(text)) {
    const number = readDecimal(text)
    return number === null ? null : Math.trunc(number)
  }
  const sign = text.trim().startsWith('-') ? -1 : 1
  return sign * Number(text.trim().replace(/^[-+]/, ''))
}

/** Reads an id, which is never used in calculations. Long ids become a bigint, because a number would lose digits. */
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
export const text = new Schema<string>('text', (json) => (typeof json === 'string' ? json : otherAsText(json)))
export const integer = new Schema<number>('integer', orNull(readWhole))
export const double = new Schema<number>('floating-point number', orNull(readDecimal))
/** An amount that is shown without needless decimals: 12 as "12", where a `double` is shown as "12.0". */
export const money = new Schema<number>('money', double.fromJson)
/** A price in fen, which is always a whole number. An invalid price becomes NaN, so that the goods don't seem to be free. */
export const fen = new Schema<number>(
  'fen',
  orNull((json) => {
    if (json === '' || typeof json === 'number') return readWhole(json)
    const price = readDecimal(json)
    return Number.isInteger(price) ? price : Number.NaN
  }),
)
export const id = new Schema<number | bigint>('id', orNull(readId))
export const boolean = new Schema<boolean>(
  'boolean',
  orNull((json) => (typeof json === 'boolean' ? json : ['1', 'true'].includes(textForm(json)))),
)
export const any = new Schema<any>('any', (json) => plain(json) ?? null)
export const map = new Schema<Record<string, any>>('map', (json) => (isObject(json) ? (plain(json) as Record<string, any>) : null))

/** Whether a JSON value is an object, and not an array, null or a `WholeDouble`. */
export function isObject(json: unknown): json is Record<string, any> {
  return typeof json === 'object' && json !== null && !Array.isArray(json) && !(json instanceof WholeDouble)
}

/** A list of items. If one of them can't be converted, the list is empty. */
export function list<T>(item: Schema<T>): Schema<T[]> {
  return new Schema(
    `list of ${item.name}`,
    orNull((json) => {
      if (!Array.isArray(json)) return []
      const values: T[] = []
      for (const element of json) {
        const value = item.fromJson(element)
        if (value === null) return []
        values.push(value)
      }
      return values
    }),
    (values) => values.map((value) => item.toJson(value)),
  )
}

/** For a record that contains records of its own type. TypeScript can't infer the type of such a record, so it has to be declared. */
export function lazy<T>(schema: () => Schema<T>): Schema<T> {
  return new Schema(
    'record',
    (json) => schema().fromJson(json),
    (value) => schema().toJson(value),
  )
}

type Fields = Record<string, Schema<any>>
type Values<F extends Fields> = { -readonly [K in keyof F]: F[K] extends SchemaWithDefault<infer T> ? T : ValueOf<F[K]> | null }

export class RecordSchema<T extends object> extends Schema<T> {
  /** Creates a record with the given fields. The others have their default values. */
  readonly create: (values?: Partial<T>) => T

  constructor(
    name: string,
    readonly fields: Fields,
  ) {
    const schemas = new Map(Object.entries(fields))
    const readers = new Map([...schemas].map(([field, { fromJson }]) => [field, fromJson]))
    const defaults = Object.fromEntries(
      [...schemas].map(([field, schema]) => [field, schema instanceof SchemaWithDefault ? schema.defaultValue : null]),
    )
    const structuredFields = Object.keys(defaults).filter((field) => typeof defaults[field] === 'object' && defaults[field] !== null)
    const createEmpty = () => {
      const record: any = { ...defaults }
      for (const field of structuredFields) record[field] = structuredClone(defaults[field])
      return record
    }
    super(
      name,
      (json) => {
        if (!isObject(json)) return null
        const record = createEmpty()
        // Loops over the keys of the response, because most records have far more fields than a response contains.
        for (const field in json) {
          const value = readers.get(field)?.(json[field]) ?? null
          if (value !== null) record[field] = value
        }
        return record
      },
      (record: any) => {
        const json: Record<string, unknown> = {}
        for (const [field, schema] of schemas) json[field] = record[field] == null ? null : schema.toJson(record[field])
        return json
      },
    )
    this.create = (values) => Object.assign(createEmpty(), values)
  }
}

/** Declares a record. The fields have the names and the order of the JSON. `name` is unique, to identify the record in tests. */
export function record<F extends Fields>(name: string, fields: F): RecordSchema<Values<F>> {
  return new RecordSchema(name, fields)
}

/** A page of a list, in the usual format of the back end. */
export const pageOf = <T>(name: string, row: Schema<T>) =>
  record(name, { hasNext: boolean, pages: integer, records: list(row), total: integer })
