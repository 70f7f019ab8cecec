/*
 * Compares reading 20,000 customers through the app's own mapping with plain `JSON.parse` of the
 * same text. The text is built once, both functions read it in 15 alternating rounds, and the
 * fastest time of each goes into `window.result` along with the size.
 */
import { CustomerEntity } from '../../../app/records/customers'
import { readForRecords } from '../../../app/records/json'
import { list } from '../../../app/records/mapping'

const rowCount = 20_000
const rounds = 15

const rows = Array.from({ length: rowCount }, (_, index) => {
  const name = `客户${index}`
  return `{"id":${index},"name":"${name}","mobile":"139${10_000_000 + index}","userType":"个人","intentionLevelStr":"A","companyName":"上海${name}商贸有限公司","provinceName":"上海市","createTime":"2026-12-31 09:00:00","countOutboundApply":${index % 7},"remark":"约好下周三上午面谈，带上合同原件"}`
})
const text = `[${rows.join(',')}]`

/** Returns the shortest time of each function, in milliseconds. The functions run in turns, so that other load affects all alike. */
function measureFastest(...reads: (() => unknown)[]) {
  // Infinity lets the first round's time replace it, whatever that is.
  const shortest = reads.map(() => Number.POSITIVE_INFINITY)
  for (let round = 0; round < rounds; round++) {
    for (const [index, read] of reads.entries()) {
      const start = performance.now()
      read()
      shortest[index] = Math.min(shortest[index]!, performance.now() - start)
    }
  }
  return shortest
}

const [parse, records] = measureFastest(
  () => JSON.parse(text),
  () => list(CustomerEntity).fromJson(readForRecords(text)),
)
// A `Blob` counts UTF-8 bytes, whereas the length of the string would count each Chinese character
// as one instead of three.
Object.assign(window, { result: { megabytes: new Blob([text]).size / 1e6, parse, records } })
