import { reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { Attachment, fileTypes } from '../../../services/uploads/Attachment'
import { Attachments } from '../../../services/uploads/Attachments'
import { attachmentUploader } from '../../../services/uploads/attachmentUploader'
import { stopUpload } from '../../../services/uploads/uploadMissing'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import type { Bill, ContractGroup } from './Bill'

/** The photos of a bill, which are uploaded while the user fills in the rest. */
export class BillFiles {
  private readonly attachments = new WeakMap<Attachment[], Attachments>()

  constructor(
    owner: BaseController<any>,
    private readonly bill: Bill,
  ) {
    // Stops the upload of removed photos, so that no failure is shown for them.
    const follow = (files: Attachment[], before: Attachment[]) => before.filter((file) => !files.includes(file)).forEach(stopUpload)
    owner.addCleanup(reaction(() => this.all, follow))
    owner.addCleanup(() => this.all.forEach(stopUpload))
  }

  private get all() {
    return [...this.bill.vouchers, ...this.bill.contracts.flatMap(({ files }) => files)]
  }

  ofContract = ({ files }: ContractGroup) => this.attachmentsIn(files, '28')
  get vouchers() {
    return this.attachmentsIn(this.bill.vouchers, '36')
  }

  /** `attachmentType` determines where the files are stored. */
  private attachmentsIn(files: Attachment[], attachmentType: string): Attachments {
    const attachments = this.attachments.get(files) ?? new Attachments(attachmentUploader(attachmentType), () => files)
    this.attachments.set(files, attachments)
    return attachments
  }

  addToContract = (group: ContractGroup) => this.ofContract(group).addPicked(pickContractImages())
  addVouchers = () => this.vouchers.addPicked(ImagePickerManager.selectEvidenceMultiImage())

  /** Resolves to whether all photos are uploaded. */
  uploadAll = async (): Promise<boolean> => {
    const stored = await Promise.all([this.vouchers, ...this.bill.contracts.map(this.ofContract)].map(({ uploadAll }) => uploadAll()))
    return stored.every(Boolean)
  }
}

/** The images are named by the current time in microseconds. */
async function pickContractImages(): Promise<Attachment[]> {
  const picked = await ImagePickerManager.albumPhotographGetImages({ isMul: true })
  const now = Date.now() * 1000
  return picked.map(({ path }, index) => new Attachment({ path, name: `${now + index}.png`, type: fileTypes.image }))
}
