// Polyfills for Chrome 114 to 119, and for browsers without `requestIdleCallback`. `index.html` refuses older ones.

Promise.withResolvers ??= <T>() => {
  let settlers!: Parameters<ConstructorParameters<typeof Promise<T>>[0]>
  const promise = new Promise<T>((...functions) => {
    settlers = functions
  })
  return { promise, resolve: settlers[0], reject: settlers[1] }
}

AbortSignal.any ??= (signals: AbortSignal[]) => {
  const controller = new AbortController()
  const abort = () => controller.abort(signals.find(({ aborted }) => aborted)!.reason)
  for (const signal of signals) signal.addEventListener('abort', abort, { signal: controller.signal })
  if (signals.some(({ aborted }) => aborted)) abort()
  return controller.signal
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
