/** Choices of the status filter. Null means all. */
export const statusFilters = [
  { status: null, name: '全部' },
  { status: 2, name: '已交付' },
  { status: 1, name: '制作中' },
]

export const isInProduction = ({ status }: { status: string | null }) => status === '1'
