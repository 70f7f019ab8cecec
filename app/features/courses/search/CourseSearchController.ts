/*
 * Holds the search text and the courses found. Typing only changes the text; search() reloads the
 * list, which reads the text at that moment.
 */
import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { CourseEntity } from '../../../records/courses'
import { CoursePlayerClosed } from '../shared/openCourse'

export class CourseSearchController extends BaseController {
  @observable accessor searchKey = ''

  readonly courses = this.allOf(CourseEntity, '/appapi/courseCategory/getCourseList', {
    method: 'get',
    getParams: () => ({ categoryId: '', searchKey: this.searchKey, learnStatus: '' }),
    isManual: true,
  })

  override onInit() {
    // Progress may have changed in the player, so the rows are refreshed.
    this.addCleanup(CoursePlayerClosed.on(() => void this.courses.refreshInPlace()))
  }

  search = () => this.showLoadingDuring(this.courses.reload())
}
