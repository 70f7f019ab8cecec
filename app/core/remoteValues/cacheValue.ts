import { reaction } from 'mobx'
import { readJson, writeJson } from '../../records/json'
import type { Schema } from '../../records/mapping'
import { accountStore } from '../account/accountStore'
import type { RemoteValue } from './RemoteValue'

/**
 * Stores the value each time it loads with its initial parameters. The next start shows the stored value until a new one has
 * loaded. Returns a function that stops storing.
 */
export function cacheValue<Data>(source: RemoteValue<Data>, schema: Schema<Data>, name: string) {
  const initialParams = writeJson(source.params)
  const { question: params, value: json } = (readJson((accountStore.get(name) as string | null) ?? 'null') ?? {}) as Record<string, unknown>
  const storedValue = schema.fromJson(json)
  if (storedValue !== null) source.showStored(params, storedValue)
  return reaction(
    () => source.status === 'idle' && writeJson(source.loadedParams) === initialParams && source.value,
    (value) => value && accountStore.set(name, writeJson({ question: source.loadedParams, value: schema.toJson(value) })),
  )
}
