/** Path of a group's members by category. The response also contains the group's remark. */
export const membersPath = (groupId = '') => `/appapi/chatGroup/groupUser/${encodeURIComponent(groupId)}`
