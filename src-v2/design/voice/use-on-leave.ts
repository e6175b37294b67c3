import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

/** Runs when another screen comes over this one. The screen stays mounted then, and would go on sounding. */
export function useOnLeave(onLeave: () => void) {
  const navigation = use(NavigationContext);
  const leave = useEffectEvent(onLeave);
  useEffect(() => navigation?.addListener('blur', () => leave()), [navigation]);
}
