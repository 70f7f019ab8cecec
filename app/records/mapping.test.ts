import { describe, expect, test } from 'vitest'
import { readForRecords, readJson, writeJson } from './json'
import { any, boolean, decimalText, double, fen, id, integer, list, map, RecordSchema, record, type Schema, text } from './mapping'

const Item = record('Item', { name: text })

test.each<[Schema<any>, string, unknown]>([
  [integer, '"12"', 12],
  [integer, '12.9', 12],
  [integer, '"-12.9"', -12],
  [integer, '"0x1A"', 26],
  [integer, '"abc"', null],
  [integer, 'true', null],
  [double, '3', 3],
  [double, '12.0', 12],
  [double, '"2.5"', 2.5],
  [double, '"abc"', null],
  [double, '0.30000000000000004', 0.30000000000000004],
  [fen, '"1990"', 1990],
  [fen, '1990.0', 1990],
  [fen, '""', null],
  [fen, '"12a"', Number.NaN],
  [fen, '"19.9"', Number.NaN],
  [boolean, '1', true],
  [boolean, '"true"', true],
  [boolean, '"TRUE"', false],
  [boolean, '1.0', false],
  [boolean, '2', false],
  [text, '12', '12'],
  [text, '12.0', '12.0'],
  [text, '12.50', '12.5'],
  [text, '100.00', '100.0'],
  [text, '1e3', '1000.0'],
  [text, '[1.0, {"a":2.0}]', '[1.0, {a: 2.0}]'],
  [text, 'false', 'false'],
  [text, '[1, 2]', '[1, 2]'],
  [text, '{"a":1}', '{a: 1}'],
  [text, '1784532156789012345', '1784532156789012345'],
  [text, String.raw`"the \"fee\":12.0, or [1e3]"`, 'the "fee":12.0, or [1e3]'],
  [id, '1784532156789012345', 1784532156789012345n],
  [id, '"1784532156789012345"', 1784532156789012345n],
  [id, '7', 7],
  [map, '[1]', null],
  [map, '{"a":null}', { a: null }],
  [any, '"as it is"', 'as it is'],
  [any, '100.0', 100],
  [any, '[1e3, {"fee":12.0,"id":1784532156789012345}]', [1000, { fee: 12, id: 1784532156789012345n }]],
  [map, '{"price":100.0}', { price: 100 }],
  [list(integer), '["1", 2.0]', [1, 2]],
  [list(integer), '[1, null, 3]', []],
  [list(integer), '"1"', []],
  [list(integer), 'null', null],
  [list(Item), '[{"name":"a"},{"name":7}]', [{ name: 'a' }, { name: '7' }]],
  [list(Item), '[{"name":"a"},"b"]', []],
  [Item, '"b"', null],
])('reads $name from $1', (schema, json, value) => {
  const { field } = readForRecords(`{"field":${json}}`) as { field: unknown }
  expect(schema.fromJson(field)).toEqual(value)
})

describe('a record', () => {
  const Order = record('Order', {
    id,
    fee: text,
    default: text,
    count: integer.or(1),
    rows: list(Item).or([]),
    item: Item,
  })

  test('has default values where keys are missing, null or not convertible', () => {
    const empty = { id: null, fee: null, default: null, count: 1, rows: [], item: null }
    expect(Order.fromJson({ count: 'many', item: [] })).toEqual(empty)
    expect(Order.create()).toEqual(empty)
    Order.create().rows.push({ name: 'mine' })
    expect(Order.create().rows).toEqual([])
  })

  test('writes every key in order, and a long id as a plain number', () => {
    const json =
      '{"id":1784532156789012345,"fee":12.00,"default":"paid, 1234567890123456789, or 1.0 of it","rows":[{"name":"a"}],"unknown":1}'
    expect(writeJson(Order.toJson(Order.fromJson(readForRecords(json))!))).toBe(
      '{"id":1784532156789012345,"fee":"12.0","default":"paid, 1234567890123456789, or 1.0 of it","count":1,"rows":[{"name":"a"}],"item":null}',
    )
  })
})

test('long invalid JSON is rejected quickly', () => {
  const startedAt = performance.now()
  expect(() => readJson(`{"number":[1,1e5],"text":"${'\\"'.repeat(50_000)}`)).toThrow(SyntaxError)
  expect(performance.now() - startedAt).toBeLessThan(1000)
})

test('JSON that is read without a schema is written unchanged', () => {
  const json = '{"id":1784532156789012345,"price":100.5,"note":"1.0, or 2.0"}'
  expect(writeJson(readJson(json))).toBe(json)
})

describe('all records', () => {
  const modules = import.meta.glob<Record<string, unknown>>(['./*.ts', '!./*.test.ts'], { eager: true })
  const records = [...new Set(Object.values(modules).flatMap((module) => Object.values(module)))].filter(
    (schema) => schema instanceof RecordSchema,
  )

  test('have unique names', () => {
    const names = records.map((schema) => schema.name)
    expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([])
  })

  test.each([
    ['cents', /^(?!is|view).*(amount|price|fee|money|cost|balance)(target|total)?$/i, '1234.56'],
    ['every digit of an id', /^id$|[a-z]Id$/, '1784532156789012345'],
  ])('fields keep %s', (_what, fieldName, number) => {
    const lossyFields = records.flatMap((schema) => {
      const fields = Object.keys(schema.create()).filter((field) => fieldName.test(field))
      return fields
        .filter((field) => schema.fields[field] !== fen) // a price in fen is a whole number, so it has no decimals to lose
        .filter((field) => String((schema.fromJson(readForRecords(`{"${field}":${number}}`)) as any)[field]) !== number)
        .map((field) => `${schema.name}.${field}`)
    })
    expect(lossyFields).toEqual([])
  })
})

test.each([
  [12, '12.0'],
  [12.5, '12.5'],
  [1e21, '1e+21'],
])('writes the decimal %d as %s', (value, expected) => expect(decimalText(value)).toBe(expected))
