import { Price } from '../../../ui/Price'

/** Shipping costs. */
export const Freight = ({ fen }: { fen: number | null }) => ((fen ?? 0) < 1 ? '免运费' : <Price fen={fen} />)
