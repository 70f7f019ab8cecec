import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

export const sha1Hex = (text: string) => bytesToHex(sha1(utf8ToBytes(text)))

export const hmacSha1Hex = (message: string, key: string) => bytesToHex(hmac(sha1, utf8ToBytes(key), utf8ToBytes(message)))
