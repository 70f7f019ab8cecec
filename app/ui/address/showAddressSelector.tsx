import { navigator } from '../../core/pages/navigator'
import { AddressSelector, type Region } from './AddressSelector'

/** Lets the user choose a region: `const region = await showAddressSelector()`. Resolves to undefined if the user leaves. */
export function showAddressSelector(): Promise<Region | undefined> {
  const selector = navigator.show<Region>(
    <AddressSelector onSelected={(region) => selector.close(region)} onLeave={() => selector.close()} />,
  )
  return selector.closed
}

/** The text of a region: the province, two spaces and the city. */
export const regionText = ({ province, city }: Region) => `${province.areaName ?? ''}  ${city.areaName ?? ''}`
