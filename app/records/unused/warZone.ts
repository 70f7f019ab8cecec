import { double, integer, list, record, text, type ValueOf } from '../mapping'
import { departmentFigures } from '../warZone'

export const DirectStatisticsRows = record('DirectStatisticsRows', { ...departmentFigures, saleAmountTarget: double })
export type DirectStatisticsRows = ValueOf<typeof DirectStatisticsRows>

export const DirectStatisticsEntity = record('DirectStatisticsEntity', { total: integer, rows: list(DirectStatisticsRows), schedule: text })
export type DirectStatisticsEntity = ValueOf<typeof DirectStatisticsEntity>
