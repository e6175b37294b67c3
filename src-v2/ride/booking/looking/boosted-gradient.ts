/** From left to right. */
export const boostedGradient = ['#FFD847', '#F78118'] as const;
