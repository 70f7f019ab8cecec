import { BaseController } from '../../../core/BaseController'
import { GoHome } from '../../../core/events'
import { removeRouteUntil } from '../../../core/pages/navigator'
import { CourseEntity, CourseTabEntity } from '../../../records/courses'
import { list } from '../../../records/mapping'
import { breadcrumbsTo } from '../../../ui/paths/breadcrumbsTo'
import { CoursePlayerClosed } from '../shared/openCourse'
import { retryFailedLists } from '../shared/retryFailedLists'

export class CourseCategoryDetailController extends BaseController<CourseTabEntity | undefined> {
  readonly categories = this.allOf(list(CourseTabEntity), '/appapi/courseCategory/childCategoryName', {
    getParams: () => ({ id: this.args?.id }),
  })
  readonly courses = this.pagesOf(CourseEntity, '/appapi/courseCategory/getCourseList', {
    method: 'get',
    getParams: () => ({ categoryId: this.args?.id, searchKey: '' }),
  })
  readonly path = breadcrumbsTo(this.route, '/courseSearch', ({ categoryName }: CourseTabEntity) => categoryName)

  override onInit() {
    void this.showLoadingDuring(this.read())
    retryFailedLists(this, this.courses, this.categories)
    this.addCleanup(CoursePlayerClosed.on((id) => void this.courses.refreshRow(id)))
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
