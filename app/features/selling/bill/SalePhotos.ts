import { reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { Attachment, fileTypes } from '../../../services/uploads/Attachment'
import { Attachments } from '../../../services/uploads/Attachments'
import { createAttachmentUploader } from '../../../services/uploads/createAttachmentUploader'
import { stopUpload } from '../../../services/uploads/uploadRemaining'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import { type ContractGroup, type MembershipSale, needsVouchers, type SaleKind } from './MembershipSale'

/** The photos of the contract and the payment, which are uploaded while the user fills in the rest. */
export class SalePhotos {
  private readonly attachments = new WeakMap<Attachment[], Attachments>()

  constructor(
    controller: BaseController<any>,
    private readonly sale: MembershipSale,
  ) {
    // Stops the upload of removed and hidden photos, so that they show no failure and delay no other uploads.
    const stopHiddenUploads = (files: Attachment[], previousFiles: Attachment[]) =>
      previousFiles.filter((file) => !files.includes(file)).forEach(stopUpload)
    controller.addCleanup(reaction(() => this.shownFiles, stopHiddenUploads))
    controller.addCleanup(() => this.shownFiles.forEach(stopUpload))
    const uploadIfShown = (areVouchersShown: boolean) => areVouchersShown && void this.vouchers.uploadAll()
    controller.addCleanup(reaction(() => needsVouchers(sale), uploadIfShown))
  }

  private get shownFiles() {
    const { vouchers, contracts } = this.sale
    return [...(needsVouchers(this.sale) ? vouchers : []), ...contracts.flatMap(({ files }) => files)]
  }

  ofContract = ({ files }: ContractGroup) => this.attachmentsIn(files, '28')
  get vouchers() {
    return this.attachmentsIn(this.sale.vouchers, '36')
  }

  /** `attachmentType` determines where the files are stored. */
  private attachmentsIn(files: Attachment[], attachmentType: string): Attachments {
    const attachments = this.attachments.get(files) ?? new Attachments(createAttachmentUploader(attachmentType), () => files)
    this.attachments.set(files, attachments)
    return attachments
  }

  addToContract = (group: ContractGroup) => this.ofContract(group).addPicked(pickContractImages())
  addVouchers = () => this.vouchers.addPicked(ImagePickerManager.selectEvidenceMultiImage())

  /** Uploads the shown photos of a restored draft that are not uploaded yet. */
  resumeUploads = () => void this.uploadAll('opening')

  /** Resolves to whether all photos that are sent with this kind of sale are uploaded. */
  uploadAll = async (kind: SaleKind): Promise<boolean> => {
    const attachmentsToSend = this.sale.contracts.map(this.ofContract)
    if (kind === 'opening' && needsVouchers(this.sale)) attachmentsToSend.push(this.vouchers)
    const results = await Promise.all(attachmentsToSend.map(({ uploadAll }) => uploadAll()))
    return results.every(Boolean)
  }
}

/** The images are named by the current time in microseconds. */
async function pickContractImages(): Promise<Attachment[]> {
  const picked = await ImagePickerManager.albumPhotographGetImages({ isMul: true })
  const nowMicros = Date.now() * 1000
  return picked.map(({ path }, index) => new Attachment({ path, name: `${nowMicros + index}.png`, type: fileTypes.image }))
}
