/** A group of posts with its subgroups. */
export interface TimeLineGroupEntity {
  id: number | bigint | null
  name: string
  children: TimeLineGroupEntity[]
}

/** Reads the tree of groups from a response. Anything but an array becomes an empty list. */
export const groupsIn = (tree: unknown): TimeLineGroupEntity[] =>
  Array.isArray(tree) ? tree.map(({ id = null, name, children }) => ({ id, name: name ?? '', children: groupsIn(children) })) : []
