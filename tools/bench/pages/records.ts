import { CustomerEntity } from '../../../app/records/customers'
import { readForRecords } from '../../../app/records/json'
import { list } from '../../../app/records/mapping'

const rowCount = 20_000
const rounds = 9

const rows = Array.from({ length: rowCount }, (_, index) => {
  const name = `客户${index}`
  return `{"id":${index},"name":"${name}","mobile":"139${10_000_000 + index}","userType":"个人","intentionLevelStr":"A","companyName":"上海${name}商贸有限公司","provinceName":"上海市","createTime":"2026-12-31 09:00:00","countOutboundApply":${index % 7},"remark":"约好下周三上午面谈，带上合同原件"}`
})
const text = `[${rows.join(',')}]`

function best(read: () => unknown) {
  const times = Array.from({ length: rounds }, () => {
    const start = performance.now()
    read()
    return performance.now() - start
  })
  return Math.min(...times)
}

Object.assign(window, {
  result: {
    megabytes: new Blob([text]).size / 1e6,
    parse: best(() => JSON.parse(text)),
    records: best(() => list(CustomerEntity).fromJson(readForRecords(text))),
  },
})
