// Polyfills for Chrome 114 to 119, and for browsers without `requestIdleCallback`. `index.html` refuses older ones.

Promise.withResolvers ??= <T>() => {
  let ends!: Parameters<ConstructorParameters<typeof Promise<T>>[0]>
  const promise = new Promise<T>((...both) => {
    ends = both
  })
  return { promise, resolve: ends[0], reject: ends[1] }
}

AbortSignal.any ??= (signals: AbortSignal[]) => {
  const ending = new AbortController()
  const end = () => ending.abort(signals.find(({ aborted }) => aborted)!.reason)
  for (const signal of signals) signal.addEventListener('abort', end, { signal: ending.signal })
  if (signals.some(({ aborted }) => aborted)) end()
  return ending.signal
}

Map.groupBy ??= <Key, Item>(items: Iterable<Item>, keyOf: (item: Item, index: number) => Key) => {
  const groups = new Map<Key, Item[]>()
  for (const [index, item] of [...items].entries()) {
    const key = keyOf(item, index)
    groups.set(key, [...(groups.get(key) ?? []), item])
  }
  return groups
}

URL.canParse ??= (url, base) => {
  try {
    return Boolean(new URL(url, base))
  } catch {
    return false
  }
}

globalThis.requestIdleCallback ??= (task) => Number(setTimeout(task, 50))
