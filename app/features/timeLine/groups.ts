/** A group of posts, and those within it. */
export interface TimeLineGroupEntity {
  id: number | bigint | null
  name: string
  children: TimeLineGroupEntity[]
}

/** What the back end has for groups, at whatever depth; what is no list holds none. */
export const groupsIn = (answer: unknown): TimeLineGroupEntity[] =>
  Array.isArray(answer) ? answer.map(({ id = null, name, children }) => ({ id, name: name ?? '', children: groupsIn(children) })) : []
