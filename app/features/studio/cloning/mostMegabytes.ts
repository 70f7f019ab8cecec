/** Of a film or a sound that is to be cloned. */
export const mostMegabytes = 10
