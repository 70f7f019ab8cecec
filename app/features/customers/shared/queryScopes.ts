/** Whose customers a search returns. */
export const queryScopes = { 查看全部: 1, 只看我的: 2, 下属数据: 3 }
