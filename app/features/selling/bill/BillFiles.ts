import { reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { Attachments } from '../../../services/uploads/Attachments'
import { fileTypes, SentFile } from '../../../services/uploads/SentFile'
import { storeAs } from '../../../services/uploads/storeAs'
import { stopUpload } from '../../../services/uploads/uploadMissing'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import type { Bill, ContractGroup } from './Bill'

/** The photos of a bill, which are uploaded while the user fills in the rest. */
export class BillFiles {
  private readonly attachments = new WeakMap<SentFile[], Attachments>()

  constructor(
    owner: BaseController<any>,
    private readonly bill: Bill,
  ) {
    // Stops the upload of removed photos, so that no failure is shown for them.
    const follow = (files: SentFile[], before: SentFile[]) => before.filter((file) => !files.includes(file)).forEach(stopUpload)
    owner.untilClosed(reaction(() => this.all, follow))
    owner.untilClosed(() => this.all.forEach(stopUpload))
  }

  private get all() {
    return [...this.bill.vouchers, ...this.bill.contracts.flatMap(({ files }) => files)]
  }

  ofContract = ({ files }: ContractGroup) => this.attachmentsIn(files, '28')
  get vouchers() {
    return this.attachmentsIn(this.bill.vouchers, '36')
  }

  /** `attachmentType` determines where the files are stored. */
  private attachmentsIn(files: SentFile[], attachmentType: string): Attachments {
    const attachments = this.attachments.get(files) ?? new Attachments(storeAs(attachmentType), () => files)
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
async function pickContractImages(): Promise<SentFile[]> {
  const picked = await ImagePickerManager.albumPhotographGetImages({ isMul: true })
  const now = Date.now() * 1000
  return picked.map(({ path }, index) => new SentFile({ path, name: `${now + index}.png`, type: fileTypes.image }))
}
