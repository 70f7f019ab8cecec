import { hmacSha1Hex, sha1Hex } from './hashes'
import { microTime } from './microTime'
import { uuidV1, uuidV4 } from './uuid'

export const util = {
  hmacSha1Hex,
  sha1Hex,
  uuidV1,
  uuidV4,
  microTime,
}
