import { expect, test } from 'vitest'
import { SkuModel } from '../../../records/shop'
import { Specification } from './Specification'

const createValue = (id: number) => ({ id, name: String(id) })
const createVariants = (...codes: string[]) =>
  SkuModel.create({
    tree: [
      { k: '颜色', k_s: 's1', v: [createValue(11), createValue(12)] },
      { k: '尺寸', k_s: 's2', v: [createValue(21), createValue(22)] },
    ],
    list: codes.map((code, index) => ({ id: index + 1, code, price: 100, stock_num: 9 })),
  })

test('a tap on a value is ignored if it would complete a combination that is not sold', () => {
  const specification = new Specification()
  specification.update(createVariants('3', '11,21', '12,22'))
  const tap = (id: number) => {
    specification.tap(id < 20 ? 0 : 1, createValue(id))
    return specification.sku?.code ?? null
  }
  expect(specification.sku?.code).toBe('11,21')
  expect([tap(22), tap(12), tap(11), tap(22), tap(12)]).toEqual(['11,21', '11,21', null, null, '12,22'])
})

test('reloading keeps the selected variant as long as it is sold', () => {
  const specification = new Specification()
  specification.update(createVariants('11,21', '11,22'))
  specification.tap(1, createValue(22))
  specification.count = 3
  const dearerVariants = createVariants('11,21', '11,22')
  dearerVariants.list[1]!.price = 150
  specification.update(dearerVariants)
  expect([specification.sku?.price, specification.count]).toEqual([150, 3])
  specification.update(createVariants('11,21'))
  expect([specification.sku?.code, specification.count]).toEqual(['11,21', 1])
  specification.count = 3
  specification.update(createVariants()) // no variants are left
  expect([specification.name.trim(), specification.count]).toEqual(['', 1])
  specification.count = 3
  specification.update(createVariants())
  expect(specification.count).toBe(3)
})
