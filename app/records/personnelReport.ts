import { boolean, record, text, type ValueOf } from './mapping'

export const ReportEntity = record('ReportEntity', { showReport: boolean, isEdit: boolean, saleStaffCount: text, rearStaffCount: text })
export type ReportEntity = ValueOf<typeof ReportEntity>
