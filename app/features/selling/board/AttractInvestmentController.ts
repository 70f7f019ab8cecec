import { observableRef, reaction } from 'mobx'
import { BaseController, inBackground, quietly } from '../../../core/BaseController'
import { app } from '../../../platform/app'
import {
  ChartDataEntity,
  ConversationDataEntity,
  LegalDataEntity,
  MediateDataEntity,
  OperationDataEntity,
  WordOrderDataEntity,
} from '../../../records/investmentBoard'
import type { Kind } from '../../../records/mapping'
import { showMode } from '../shared/showMode'
import { BoardFigures, type Period } from './BoardFigures'

/** What the board can show; the title names it. */
export const boards = [
  { name: '运营数据', type: 'operations' },
  { name: '调解数据', type: 'mediation' },
  { name: '法务数据', type: 'legal' },
] as const
type Board = (typeof boards)[number]

/** How the platform does, for those who win others for it. */
export class AttractInvestmentController extends BaseController {
  @observableRef accessor board: Board = boards[0]

  readonly operationData = this.figures(OperationDataEntity, 'operationData')
  readonly mediateData = this.figures(MediateDataEntity, 'mediateData')
  readonly followCase = this.figures(ChartDataEntity, 'followCase', { year: null })
  readonly finishCase = this.figures(ChartDataEntity, 'finishCase', { year: null })
  readonly legalData = this.figures(LegalDataEntity, 'legalData')
  readonly wordOrderData = this.figures(WordOrderDataEntity, 'wordOrderData', { year: null })
  readonly conversationData = this.figures(ConversationDataEntity, 'conversationData', { year: null, month: null })

  private readonly figuresOf: Record<Board['type'], BoardFigures<any>[]> = {
    operations: [this.operationData],
    mediation: [this.followCase, this.finishCase, this.mediateData],
    legal: [this.conversationData, this.wordOrderData, this.legalData],
  }

  override onInit() {
    void this.choose(this.board)
    this.untilClosed(reaction(showMode, () => void this.getData()))
    this.untilClosed(app.onOnline((isOnline) => isOnline && void this.readMissing()))
  }

  private get shownFigures() {
    return this.figuresOf[this.board.type]
  }

  private figures<Answer>(kind: Kind<Answer>, name: string, start?: Period) {
    return new BoardFigures(this, kind, `/appapi/merchantsData/${name}`, start)
  }

  /** The chosen board is read anew each time that it is chosen. */
  choose = (board: Board) => {
    this.board = board
    return this.waitFor(this.getData())
  }

  getData = () => Promise.all(this.shownFigures.map((figures) => figures.load(inBackground)))

  private readMissing = () => Promise.all(this.shownFigures.filter(({ isMissing }) => isMissing).map((figures) => figures.load(quietly)))
}
