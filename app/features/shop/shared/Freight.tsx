import { Price } from '../../../ui/Price'

/** What the parcel costs. */
export const Freight = ({ fen }: { fen: number | null }) => (fen && fen > 0 ? <Price fen={fen} /> : '免运费')
