import { DownOpenShareTools } from './files/DownOpenShareTools'

/** For attachments that are only kept. */
export const DownloadContract = {
  downContractFromUrl: (url: string | null | undefined, { fileName = '文件' } = {}) =>
    DownOpenShareTools.downloadOpenShareFile(url ?? '', { fileName }),
}
