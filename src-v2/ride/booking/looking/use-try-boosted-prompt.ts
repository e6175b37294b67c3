import { useEffect, useEffectEvent, useState } from 'react';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectNewFeatureFlags } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { selectCustomerTip } from '../../search/record/search-selectors';
import { useSearchAge } from '../tip/use-search-age';

/**
 * Whether the sheet is pulled up to the boost card. It rises by itself when a
 * search without a tip takes long.
 */
export function useTryBoostedPrompt() {
  const { sheetAnimatedIndex } = useAnimatedContextValues();
  const { boostedSearchModalOpenTime } = useAppSelector(selectNewFeatureFlags);
  const hasTip = useAppSelector(state => selectCustomerTip(state) !== undefined);
  const { isReached, reachedAt } = useSearchAge(boostedSearchModalOpenTime);
  const [openedAt] = useState(serverNow);
  // The sheet doesn't rise for a rider who comes back to a search that has been long for a while.
  const isLong = isReached && reachedAt > openedAt;
  const [isOpen, setIsOpen] = useState(false);
  useAnimatedReaction(
    () => sheetAnimatedIndex.get() > 0.5,
    (isUp, wasUp) => {
      if (isUp !== wasUp) scheduleOnRN(setIsOpen, isUp);
    },
  );

  const open = () => {
    setIsOpen(true);
    refsContext.tripDetailsBottomSheetModalRef.current?.dismiss();
    refsContext.newBookingFlowSheetRef.current?.expand();
  };
  const prompt = useEffectEvent(open);
  useEffect(() => {
    if (isLong && !hasTip) prompt();
  }, [isLong, hasTip]);
  return { isOpen, open };
}
