import { observableRef, reaction } from 'mobx'
import { BaseController, withoutIndicator } from '../../../core/BaseController'
import type { RemoteValueByChoice } from '../../../core/remoteValues/RemoteValueByChoice'
import {
  ChartDataEntity,
  ConversationDataEntity,
  LegalDataEntity,
  MediateDataEntity,
  OperationDataEntity,
  WordOrderDataEntity,
} from '../../../records/investmentBoard'
import type { Schema } from '../../../records/mapping'
import { showMode } from '../shared/showMode'

/**
 * The period of some figures. If `year` or `month` is null, the back end chooses it. Figures that don't depend on a period leave
 * out both. `month` has two digits, such as 03.
 */
interface Period {
  year?: string | null
  month?: string | null
}
export type BoardFigures<Data> = RemoteValueByChoice<Data, Period>

/** The boards to choose from in the title. */
export const investmentBoards = [
  { name: '运营数据', type: 'operations' },
  { name: '调解数据', type: 'mediation' },
  { name: '法务数据', type: 'legal' },
] as const
type Board = (typeof investmentBoards)[number]

/** Figures about the company, for employees who win new dealers and partners. */
export class AttractInvestmentController extends BaseController {
  @observableRef accessor board: Board = investmentBoards[0]

  readonly operationData = this.createFigures(OperationDataEntity, 'operationData')
  readonly mediateData = this.createFigures(MediateDataEntity, 'mediateData')
  readonly followCase = this.createFigures(ChartDataEntity, 'followCase', { year: null })
  readonly finishCase = this.createFigures(ChartDataEntity, 'finishCase', { year: null })
  readonly legalData = this.createFigures(LegalDataEntity, 'legalData')
  readonly wordOrderData = this.createFigures(WordOrderDataEntity, 'wordOrderData', { year: null })
  readonly conversationData = this.createFigures(ConversationDataEntity, 'conversationData', { year: null, month: null })

  private readonly figuresByBoard: Record<Board['type'], BoardFigures<any>[]> = {
    operations: [this.operationData],
    mediation: [this.followCase, this.finishCase, this.mediateData],
    legal: [this.conversationData, this.wordOrderData, this.legalData],
  }

  override onInit() {
    void this.choose(this.board)
    this.addCleanup(reaction(showMode, () => void this.getData()))
  }

  private createFigures<Data>(schema: Schema<Data>, name: string, initialPeriod: Period = {}): BoardFigures<Data> {
    return this.remoteValueByChoice(schema, `/appapi/merchantsData/${name}`, {
      method: 'get',
      getInitialChoice: () => initialPeriod,
      getParams: (period) => ({ showMode: showMode(), ...period }),
      isManual: true,
      ...withoutIndicator,
    })
  }

  /** Reloads a board each time it is selected. */
  choose = (board: Board) => {
    this.board = board
    return this.showLoadingDuring(this.getData())
  }

  getData = async () => (await Promise.all(this.figuresByBoard[this.board.type].map(({ load }) => load()))).every(Boolean)
}
