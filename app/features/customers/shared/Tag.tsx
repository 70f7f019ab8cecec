import { StateTag } from '../../../ui/states/StateTag'

/** A tag on the right, usually with a customer's level. */
export const Tag = ({ children }: { children: string }) => <StateTag state={{ name: children, tone: 'active' }} />
