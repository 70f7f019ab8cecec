import { DownOpenShareTools } from './files/DownOpenShareTools'

/** For attachments that are only kept. */
export const DownloadContract = {
  downContractFromUrl: (url: string | null | undefined, { fileName }: { fileName?: string | null } = {}) =>
    DownOpenShareTools.downloadOpenShareFile(url ?? '', { fileName }),
}
