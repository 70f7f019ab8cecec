import { computed, observable, observableRef, when } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { CourseCategoryItemEntity, CourseEntity, CourseTabEntity } from '../../../records/courses'
import { any, list } from '../../../records/mapping'
import { anyState, type LearnState } from '../shared/learnStates'
import { CoursePlayerClosed } from '../shared/openCourse'
import { retryFailedLists } from '../shared/retryFailedLists'
import { categoryHeadings } from './categoryHeadings'

const categoryListSchema = list(CourseCategoryItemEntity)

export class CourseController extends BaseController {
  readonly tabs = this.allOf(list(CourseTabEntity), '/appapi/courseCategory/courseCategoryName', { method: 'get' })
  @observableRef accessor currentTab: CourseTabEntity | null = null
  /** The id of the selected direct subcategory of the tab. `treeCategory` is selected in the tree, and can be of any depth. */
  @observable accessor childCategoryId: CourseTabEntity['id'] = null
  @observableRef accessor treeCategory: CourseCategoryItemEntity | null = null
  @observableRef accessor learnState = anyState

  readonly childCategories = this.allOf(list(CourseTabEntity), '/appapi/courseCategory/childCategoryName', {
    getParams: () => ({ id: this.currentTab?.id }),
  })
  readonly courses = this.pagesOf(CourseEntity, '/appapi/courseCategory/getCourseList', {
    method: 'get',
    getParams: () => ({
      categoryId: this.treeCategory?.id ?? this.childCategoryId ?? this.currentTab?.id,
      searchKey: '',
      learnStatus: this.learnState.learnStatus,
    }),
  })
  readonly learningRecords = this.pagesOf(CourseEntity, '/appapi/course/getLearningRecord', {
    method: 'get',
    size: 20,
    getParams: () => ({ learnStatus: '' }),
  })

  override onInit() {
    void this.showLoadingDuring(this.tabs.reload())
    void this.learningRecords.reload()
    retryFailedLists(this, this.courses, this.childCategories, this.learningRecords)
    this.addCleanup(
      when(
        () => this.tabs.rows.length > 0,
        () => this.selectTab(0),
      ),
    )
    this.addCleanup(
      CoursePlayerClosed.on((id) => {
        void this.learningRecords.refreshInPlace()
        void this.courses.refreshRow(id)
      }),
    )
  }

  /** The courses with a heading above them: the first one of each category, with the number of listed courses in the category. */
  @computed get headings() {
    return categoryHeadings(this.courses.rows)
  }

  selectTab = (index: number) => {
    const tab = this.tabs.rows[index]!
    if (tab.id === this.currentTab?.id) return
    this.currentTab = tab
    this.childCategoryId = null
    this.treeCategory = null
    this.childCategories.clear()
    this.courses.clear()
    void this.showLoadingDuring(Promise.all([this.courses.reload(), this.childCategories.reload()]))
  }

  /** Resolves to false if the courses failed to load. */
  refresh = async () => {
    const [areCoursesLoaded] = await Promise.all([this.courses.reload(), this.childCategories.reload(), this.learningRecords.reload()])
    return areCoursesLoaded
  }

  chooseChildCategory = ({ id }: CourseTabEntity) => {
    if (id !== this.childCategoryId || this.treeCategory) void this.showCoursesOf(id, null)
  }

  /** Without a category, shows all courses of the tab. */
  showCoursesOf(childCategoryId: CourseTabEntity['id'], treeCategory: CourseCategoryItemEntity | null) {
    this.childCategoryId = childCategoryId
    this.treeCategory = treeCategory
    return this.showLoadingDuring(this.courses.reload())
  }

  /**
   * Returns the categories below the selected subcategory, or all of the tab if none is selected. Undefined after a failure, or
   * if the user has left the page or changed the selection.
   */
  async getCategoryTree(): Promise<CourseCategoryItemEntity[] | undefined> {
    const getShownCategoryId = () => this.childCategoryId ?? this.currentTab?.id
    const categoryId = getShownCategoryId()
    const { succeeded, result } = await this.getRequest(any, '/appapi/courseCategory/getCategoryTree', { params: { categoryId } })
    return succeeded && this.isOnTop && categoryId === getShownCategoryId() ? (categoryListSchema.fromJson(result) ?? []) : undefined
  }

  chooseLearnState = (state: LearnState) => {
    this.learnState = state
    void this.showLoadingDuring(this.courses.reload())
  }
}
