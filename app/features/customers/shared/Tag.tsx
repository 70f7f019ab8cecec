import { StateTag } from '../../../ui/states/StateTag'

/** A customer's level, at the right of who it is. */
export const Tag = ({ children }: { children: string }) => <StateTag state={{ name: children, tone: 'active' }} />
