/*
 * Generates the company's department tree and fills its teams with employees. Teams are the leaves
 * of the tree and are also kept in a flat list, which serves both to hand out staff and to look
 * them up.
 */
import { colleagueName } from './names'

/** An employee without a login. */
export interface Colleague {
  userId: number
  imUserId: string
  nickname: string
  mobile: string
}

export interface CompanyDepartment {
  name: string
  /** Empty if the department is divided into `parts`. */
  staff: Colleague[]
  parts: CompanyDepartment[]
}

const regions = {
  华东战区: ['上海', '杭州', '苏州', '南京', '宁波', '合肥'],
  华南战区: ['深圳', '广州', '东莞', '厦门', '福州'],
  华北战区: ['北京', '天津', '济南', '青岛', '石家庄'],
  西南战区: ['成都', '重庆', '昆明', '贵阳'],
}
/**
 * Every city's branch gets these five teams, so one such name stands for 20 teams across the
 * company.
 */
const branchTeams = ['销售一部', '销售二部', '渠道部', '客户服务部', '法务支持组']
const headOffice = {
  法务中心: ['律师一组', '律师二组', '律师三组', '合同审核组', '调解组'],
  客户服务中心: ['在线客服组', '电话回访组', '投诉处理组'],
  产品技术中心: ['产品部', '研发部', '测试部', '数据部'],
  职能中心: ['人力资源部', '财务部', '行政部', '培训部'],
}
const staffCount = 2875

/** The company's departments and their employees. */
export class Company {
  readonly departments: CompanyDepartment[]
  /**
   * The same objects as in `departments`, so staff added here show up in the tree.
   */
  private readonly teams: CompanyDepartment[] = []

  constructor() {
    const createTeam = (name: string): CompanyDepartment => {
      const newTeam = { name, staff: [], parts: [] }
      this.teams.push(newTeam)
      return newTeam
    }
    const createDepartment = (name: string, parts: CompanyDepartment[]): CompanyDepartment => ({ name, staff: [], parts })
    this.departments = [
      ...Object.entries(headOffice).map(([name, names]) => createDepartment(name, names.map(createTeam))),
      ...Object.entries(regions).map(([name, cities]) =>
        createDepartment(
          name,
          cities.map((city) => createDepartment(`${city}分公司`, branchTeams.map(createTeam))),
        ),
      ),
    ]
    // Runs after the tree is built, since `teams` is empty before. Employees are dealt out in
    // turn: with 116 teams, the first 91 get 25 and the other 25 get 24.
    for (let index = 0; index < staffCount; index++) {
      const userId = 20_000 + index
      const mobile = `137${String(10_000_000 + index * 6007).slice(0, 8)}`
      this.teams[index % this.teams.length]!.staff.push({ userId, imUserId: `e${userId}`, nickname: colleagueName(index), mobile })
    }
  }

  /**
   * Ordered team by team, not by user id: 20116 comes straight after 20000.
   */
  get staff() {
    return this.teams.flatMap(({ staff }) => staff)
  }

  /** Returns the employees of all teams with this name. */
  staffOf = (team: string) => this.teams.flatMap(({ name, staff }) => (name === team ? staff : []))
}
