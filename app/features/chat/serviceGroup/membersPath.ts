/** Answers a group's members by category, and with them its remark. */
export const membersPath = (groupId = '') => `/appapi/chatGroup/groupUser/${encodeURIComponent(groupId)}`
