interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/**
 * A key that never leaves the browser's own keeping. Without a secure origin there is no cryptography, and what is kept
 * stays as it is.
 */
export async function makeSealingKey(): Promise<CryptoKey | undefined> {
  return crypto.subtle?.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
}

export async function seal<T>(value: T, key: CryptoKey | undefined): Promise<Sealed | T> {
  if (!key) return value
  const iv = crypto.getRandomValues(new Uint8Array(12))
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(JSON.stringify(value))) }
}

/** Reads what an older install left unsealed too. */
export async function unseal<T>(stored: Sealed | T, key: CryptoKey | undefined): Promise<T> {
  const { iv, data } = stored as Sealed
  if (!(data instanceof ArrayBuffer)) return stored as T
  return JSON.parse(new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key!, data)))
}
