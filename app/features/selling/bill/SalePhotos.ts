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
    // Stops the upload of removed photos, so that no failure is shown for them.
    const stopRemovedUploads = (files: Attachment[], previousFiles: Attachment[]) =>
      previousFiles.filter((file) => !files.includes(file)).forEach(stopUpload)
    controller.addCleanup(reaction(() => this.allFiles, stopRemovedUploads))
    controller.addCleanup(() => this.allFiles.forEach(stopUpload))
  }

  private get allFiles() {
    return [...this.sale.vouchers, ...this.sale.contracts.flatMap(({ files }) => files)]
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

  /** Uploads the photos of a restored draft that are not uploaded yet. */
  resumeUploads() {
    for (const { uploadAll } of [this.vouchers, ...this.sale.contracts.map(this.ofContract)]) void uploadAll()
  }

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
