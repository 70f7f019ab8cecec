import { BaseController } from '../../../core/BaseController'
import { CourseTabEntity } from '../../../records/courses'
import { list } from '../../../records/mapping'

export class AllCourseCategoryController extends BaseController<CourseTabEntity | undefined> {
  readonly categories = this.allOf(list(CourseTabEntity), '/appapi/courseCategory/childCategoryName', {
    getParams: () => ({ id: this.args?.id }),
  })
}
