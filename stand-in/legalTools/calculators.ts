interface Calculator {
  name: string
  /** `percent` applies to the part of the amount between the previous limit and this one. */
  rates: [limit: number, percent: number][]
  /** Base fee in yuan, charged for any amount. */
  min: number
  max?: number
}

const tenThousand = 10_000

/** Court fees by the amount in dispute. */
export const calculators: Record<string, Calculator> = {
  litigation: {
    name: '诉讼费',
    min: 50,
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
    min: 30,
    max: 5000,
    rates: [
      [1000, 0],
      [10 * tenThousand, 1],
      [1e15, 0.5],
    ],
  },
  enforcement: {
    name: '执行费',
    min: 50,
    rates: [
      [tenThousand, 0],
      [50 * tenThousand, 1.5],
      [500 * tenThousand, 1],
      [1000 * tenThousand, 0.5],
      [1e15, 0.1],
    ],
  },
}

/** Runs in the web page, so it can't use anything that is defined outside this function. */
export function calculate({ rates, min, max }: Calculator) {
  const [amount, fee] = [document.querySelector('input')!, document.querySelector('dd')!]
  amount.oninput = () => {
    let previousLimit = 0
    let sum = min
    for (const [limit, percent] of rates) {
      sum += (Math.max(0, Math.min(Number(amount.value), limit) - previousLimit) * percent) / 100
      previousLimit = limit
    }
    fee.textContent = Number(amount.value) > 0 ? `${Math.min(sum, max ?? sum).toFixed(2)}元` : ''
  }
}
