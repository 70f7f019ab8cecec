import { DownOpenShareTools } from './files/DownOpenShareTools'

/** Downloads a file to the phone's download folder, without opening it. */
export const DownloadContract = {
  downContractFromUrl: (url: string | null | undefined, { fileName }: { fileName?: string | null } = {}) =>
    DownOpenShareTools.downloadOpenShareFile(url ?? '', { fileName }),
}
