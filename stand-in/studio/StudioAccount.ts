import { formatTime } from '../shared/times'
import { type Service, type ServiceType, serviceTypeNames } from './services'

interface PointsChange {
  id: number
  changeRemark: string
  changeValue: number
  createTime: string
}

interface ServiceRecord {
  id: number
  service: Service
  recordNo: string
  /** True if the service was paid in points, false if with an included use. */
  inPoints: boolean
  changeValue: number
  changeRemark: string
  createTime: string
}

type Uses = Record<ServiceType, number>

/** A user's points and included uses. The points are the sum of all changes. */
export class StudioAccount {
  membership: { name: string; until: string } | null = null
  /** Uses left from memberships and card codes, by type of service. */
  readonly uses: Uses = { 1: 0, 2: 0, 3: 0, 5: 0 }
  /** Both lists have the newest entries first. */
  readonly pointsChanges: PointsChange[] = []
  readonly serviceRecords: ServiceRecord[] = []

  constructor(public avatar: string) {}

  get points() {
    return this.pointsChanges.reduce((sum, { changeValue }) => sum + changeValue, 0)
  }

  addPoints(changeValue: number, changeRemark: string, createTime = formatTime()) {
    this.pointsChanges.unshift({ id: this.pointsChanges.length + 1, changeRemark, changeValue, createTime })
  }

  addUses(uses: Partial<Uses>) {
    for (const type of [1, 2, 3, 5] as const) this.uses[type] += uses[type] ?? 0
  }

  /**
   * Pays with an included use if there is one, otherwise in points. Free services cost neither. Returns a function for a refund,
   * or undefined if the points don't suffice.
   */
  pay(service: Service, remark: string = serviceTypeNames[service.type], createTime?: string) {
    const { type, price } = service
    const inPoints = price === 0 || this.uses[type] === 0
    if (inPoints && this.points < price) return undefined
    this.change(service, inPoints, -1, remark, createTime)
    return (reason: string, refundTime?: string) => this.change(service, inPoints, 1, reason, refundTime)
  }

  private change(service: Service, inPoints: boolean, sign: 1 | -1, changeRemark: string, createTime = formatTime()) {
    if (inPoints && service.price) this.addPoints(sign * service.price, changeRemark, createTime)
    if (!inPoints) this.uses[service.type] += sign
    const id = this.serviceRecords.length + 1
    this.serviceRecords.unshift({
      id,
      service,
      recordNo: createTime.replace(/\D/g, '') + String(id).padStart(4, '0'),
      inPoints,
      changeValue: sign * (inPoints ? service.price : 1),
      changeRemark,
      createTime,
    })
  }
}
