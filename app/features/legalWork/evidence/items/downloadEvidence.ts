import { type EvidenceLibKeywordsList, evidenceTypes } from '../../../../records/evidence'
import { DownOpenShareTools } from '../../../../services/files/DownOpenShareTools'
import { SavePhoto } from '../../../../ui/media/SavePhoto'

/** Pictures and videos go to the phone's gallery, everything else to its download folder. */
export async function downloadEvidence({ evidenceType, evidenceContent, evidenceFileName: fileName }: EvidenceLibKeywordsList) {
  if (!evidenceContent) return
  if (evidenceType === evidenceTypes.image) await SavePhoto.saveNetworkImg(evidenceContent)
  else if (evidenceType === evidenceTypes.video) await SavePhoto.saveVideo(evidenceContent)
  else await DownOpenShareTools.downloadOpenShareFile(evidenceContent, { fileName, operationType: 'down' })
}
