import { boolean, id, integer, record, text, type ValueOf } from './mapping'

/** The credentials for one form upload. */
export const OssSignatureEntity = record('OssSignatureEntity', {
  accessid: text,
  dir: text, // object key of the file
  expire: text,
  host: text,
  policy: text,
  signature: text,
})
export type OssSignatureEntity = ValueOf<typeof OssSignatureEntity>

/** The credentials for one upload of a file that is too large for the chat service. */
export const OssBigFileSignEntity = record('OssBigFileSignEntity', {
  accessKeyId: text,
  accessKeySecret: text,
  bucket: text,
  dir: text, // object key of the file
  endpoint: text,
  region: text,
  securityToken: text,
  groupId: text, // `groupId` and `fileName` are set by the app
  fileName: text,
})
export type OssBigFileSignEntity = ValueOf<typeof OssBigFileSignEntity>

export const FederationTokenEntity = record('FederationTokenEntity', {
  appId: text,
  tmpSecretId: text,
  tmpSecretKey: text,
  token: text,
})
export type FederationTokenEntity = ValueOf<typeof FederationTokenEntity>

/** The credentials for one upload to the digital human studio. */
export const OssEntity = record('OssEntity', {
  accessid: text,
  dir: text,
  expire: text,
  domain: text, // host of the bucket
  domainPath: text, // URL before the file name
  tempToken: text,
  path: text, // object key before the file name
  host: text,
  policy: text,
  signature: text,
  tempSecretKey: text,
  tempSecretId: text,
})
export type OssEntity = ValueOf<typeof OssEntity>

/** A file of a resource folder or a work order. */
export const FileInfoEntity = record('FileInfoEntity', {
  catalogue: text, // path inside the folder
  id,
  objectSize: integer,
  objectType: text,
  resourceName: text, // the path on the phone, once the download has started
  storageUrl: text,
  isDownload: boolean,
})
export type FileInfoEntity = ValueOf<typeof FileInfoEntity>
