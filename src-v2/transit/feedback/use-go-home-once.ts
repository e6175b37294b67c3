import { useEffect, useRef } from 'react';
import { navigate } from '@/app/routes/navigate';

/** Leads home once, and not after the screen has closed: a late answer must not pull the rider out of another one. */
export function useGoHomeOnce() {
  const hasLeft = useRef(false);
  useEffect(() => {
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
    };
  }, []);
  return () => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    navigate('homeTab_homeScreen');
  };
}
