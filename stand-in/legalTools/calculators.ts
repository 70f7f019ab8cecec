interface Calculator {
  name: string
  /** `percent` applies to the part of the amount between the previous limit and this one. */
  rates: [limit: number, percent: number][]
  /** Base fee in yuan, charged for any amount. */
  least: number
  most?: number
}

const tenThousand = 10_000

/** Court fees by the amount in dispute. */
export const calculators: Record<string, Calculator> = {
  litigation: {
    name: '诉讼费',
    least: 50,
    rates: [
      [tenThousand, 0],
      [10 * tenThousand, 2.5],
      [20 * tenThousand, 2],
      [50 * tenThousand, 1.5],
      [100 * tenThousand, 1],
      [200 * tenThousand, 0.9],
      [500 * tenThousand, 0.8],
      [1000 * tenThousand, 0.7],
      [2000 * tenThousand, 0.6],
      [1e15, 0.5],
    ],
  },
  preservation: {
    name: '保全费',
    least: 30,
    most: 5000,
    rates: [
      [1000, 0],
      [10 * tenThousand, 1],
      [1e15, 0.5],
    ],
  },
  enforcement: {
    name: '执行费',
    least: 50,
    rates: [
      [tenThousand, 0],
      [50 * tenThousand, 1.5],
      [500 * tenThousand, 1],
      [1000 * tenThousand, 0.5],
      [1e15, 0.1],
    ],
  },
}

/** Runs in the web page, so it can't use anything defined outside. */
export function calculate({ rates, least, most }: Calculator) {
  const [amount, fee] = [document.querySelector('input')!, document.querySelector('dd')!]
  amount.oninput = () => {
    let from = 0
    let sum = least
    for (const [limit, percent] of rates) {
      sum += (Math.max(0, Math.min(Number(amount.value), limit) - from) * percent) / 100
      from = limit
    }
    fee.textContent = Number(amount.value) > 0 ? `${Math.min(sum, most ?? sum).toFixed(2)}元` : ''
  }
}
