/** For the screens of every stack: those behind the one in front rest, and each draws its own header. */
export const defaultScreenOptions = { freezeOnBlur: true, headerShown: false } as const;
