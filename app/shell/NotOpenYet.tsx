import { NoDataWidget } from '../ui/lists/NoDataWidget'

export function NotOpenYet() {
  return <NoDataWidget text="暂未开放" />
}
