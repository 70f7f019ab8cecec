import { expect, test } from 'vitest'
import { UserLoginEntity } from '../../records/user'
import { PagePermissionCheck } from './PagePermissionCheck'
import { StorageManager } from './StorageManager'

test.each([
  [null, []],
  [['agent_2'], ['tenant']],
  [['agent_2', 'admin'], []],
  [
    ['mediator_1', 'legal_1'],
    ['mediator', 'legal'],
  ],
  [['vice_president'], ['saleDirect']],
  [['secretary', 'admin1'], []],
])('the roles %j open the statistics boards %j', (roles, boards) => {
  StorageManager.userLoginEntity = UserLoginEntity.create({ roles })
  const openBoards = Object.entries(PagePermissionCheck).filter(([, check]) => check())
  expect(openBoards.map(([name]) => name.replace('PermissionCheck', ''))).toEqual(boards)
})
