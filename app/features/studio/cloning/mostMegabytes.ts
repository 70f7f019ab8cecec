/** Recommended maximum size of a video or sound for cloning. */
export const mostMegabytes = 10
