interface Encrypted {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/**
 * Creates an encryption key that can't be exported from the browser. Returns undefined on an insecure origin, which has no
 * `crypto.subtle`. Values are then stored unencrypted.
 */
export async function createEncryptionKey(): Promise<CryptoKey | undefined> {
  return crypto.subtle?.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
}

export async function encrypt<T>(value: T, key: CryptoKey | undefined): Promise<Encrypted | T> {
  if (!key) return value
  const iv = crypto.getRandomValues(new Uint8Array(12))
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(JSON.stringify(value))) }
}

/** Also reads values that were stored unencrypted. */
export async function decrypt<T>(stored: Encrypted | T, key: CryptoKey | undefined): Promise<T> {
  const { iv, data } = stored as Encrypted
  if (!(data instanceof ArrayBuffer)) return stored as T
  return JSON.parse(new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key!, data)))
}
