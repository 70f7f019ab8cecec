/*
 * Holds the learning records and the chosen progress filter. The list asks for its parameters
 * through a function, so a reload uses the filter of that moment.
 */
import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { CourseEntity } from '../../../records/courses'
import { anyState, type LearnState } from '../shared/learnStates'
import { CoursePlayerClosed } from '../shared/openCourse'

export class AllLearningRecordsController extends BaseController {
  @observableRef accessor selectedState = anyState

  readonly records = this.pagesOf(CourseEntity, '/appapi/course/getLearningRecord', {
    method: 'get',
    size: 20,
    getParams: () => ({ learnStatus: this.selectedState.learnStatus }),
  })

  override onInit() {
    // The event fires after the progress was reported, so the refreshed rows can include it.
    this.addCleanup(CoursePlayerClosed.on(() => void this.records.refreshInPlace()))
  }

  filter = (state: LearnState) => {
    // Must come before the reload, which reads it.
    this.selectedState = state
    void this.showLoadingDuring(this.records.reload())
  }
}
