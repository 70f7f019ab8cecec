/** Of a work order, as it is asked for; null asks for all. */
export type Status = 1 | 2 | null

export const statuses: { status: Status; name: string }[] = [
  { status: null, name: '全部' },
  { status: 2, name: '已交付' },
  { status: 1, name: '制作中' },
]

export const isInProduction = ({ status }: { status: string | null }) => status === '1'
