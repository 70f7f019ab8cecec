import { BaseController } from '../../../core/BaseController'
import { GoHome } from '../../../core/events'
import { removeRouteUntil } from '../../../core/pages/navigator'
import { CourseEntity, CourseTabEntity } from '../../../records/courses'
import { list } from '../../../records/mapping'
import { levelsTo } from '../../../ui/paths/levelsTo'
import { CourseLeft } from '../shared/openCourse'
import { readTogether } from '../shared/readTogether'

export class CourseCategoryDetailController extends BaseController<CourseTabEntity | undefined> {
  readonly categories = this.allOf(list(CourseTabEntity), '/appapi/courseCategory/childCategoryName', { by: () => ({ id: this.args?.id }) })
  readonly courses = this.pagesOf(CourseEntity, '/appapi/courseCategory/getCourseList', {
    method: 'get',
    by: () => ({ categoryId: this.args?.id, searchKey: '' }),
  })
  readonly path = levelsTo(this.route, '/courseSearch', ({ categoryName }: CourseTabEntity) => categoryName)

  override onInit() {
    void this.waitFor(this.read())
    readTogether(this, this.courses, this.categories)
    this.untilClosed(CourseLeft.on((id) => void this.courses.refreshRow(id)))
  }

  /** Resolves to false if the courses failed to load. */
  read = async () => {
    const [areCoursesLoaded] = await Promise.all([this.courses.reload(), this.categories.reload()])
    return areCoursesLoaded
  }

  goHome = () => {
    removeRouteUntil('/')
    GoHome.fire('goHome')
  }
}
