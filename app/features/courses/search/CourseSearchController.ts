import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { CourseEntity } from '../../../records/courses'
import { CourseLeft } from '../shared/openCourse'

export class CourseSearchController extends BaseController {
  @observable accessor searchKey = ''

  readonly courses = this.allOf(CourseEntity, '/appapi/courseCategory/getCourseList', {
    method: 'get',
    by: () => ({ categoryId: '', searchKey: this.searchKey, learnStatus: '' }),
    isReadLater: true,
  })

  override onInit() {
    this.untilClosed(CourseLeft.on(() => void this.courses.refreshInPlace()))
  }

  search = () => this.waitFor(this.courses.reload())
}
