import { navigate } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';

/**
 * Leads home once, and only from the screen around: a late answer must not pull the rider out of another one.
 */
export function useGoHomeOnce() {
  const isStillHere = useStillHere();
  return () => {
    if (isStillHere()) navigate('homeTab_homeScreen');
  };
}
