/** Recommended maximum size of a video or sound for cloning. */
export const maxCloneMegabytes = 10
