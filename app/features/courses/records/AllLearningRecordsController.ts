import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { CourseEntity } from '../../../records/courses'
import { anyState, type LearnState } from '../shared/learnStates'
import { CourseLeft } from '../shared/openCourse'

export class AllLearningRecordsController extends BaseController {
  @observableRef accessor shown = anyState

  readonly records = this.pagesOf(CourseEntity, '/appapi/course/getLearningRecord', {
    method: 'get',
    size: 20,
    by: () => ({ learnStatus: this.shown.learnStatus }),
  })

  override onInit() {
    this.untilClosed(CourseLeft.on(() => void this.records.refreshInPlace()))
  }

  filter = (state: LearnState) => {
    this.shown = state
    void this.waitFor(this.records.reload())
  }
}
