import type { CustomerCard } from '@/app/rider/rider-record';
import { useAppSelector } from '@/app/store/hooks';
import { useTheme } from '@/design/theme/theme';
import { type AddCardOptions, addCard } from './add-card';
import { usePaymentIntentSetupGetQuery, usePaymentMethodsGetQuery } from './card-endpoints';
import { selectAreCardsOn, selectDefaultCard, selectIsAddCardEnabled } from './saved-cards';

const NO_CARDS: CustomerCard[] = [];

/** The rider's saved cards. While cards are switched off nothing is requested. */
export function useSavedCards() {
  const areCardsOn = useAppSelector(selectAreCardsOn);
  const { data, isError, isFetching, refetch } = usePaymentMethodsGetQuery(undefined, {
    skip: !areCardsOn,
    refetchOnMountOrArgChange: true,
  });
  return {
    paymentMethodList: (areCardsOn && data?.list) || NO_CARDS,
    defaultPaymentMethod: useAppSelector(selectDefaultCard),
    isLoading: !data && isFetching,
    hasFailed: !data?.list.length && isError && !isFetching,
    retry: () => void refetch(),
  };
}

/**
 * The saved cards for a place where one can be added too. It keeps a setup intent ready while it is shown.
 */
export function useStripePayments() {
  const theme = useTheme();
  usePaymentIntentSetupGetQuery(undefined, { skip: !useAppSelector(selectAreCardsOn) });
  return {
    ...useSavedCards(),
    isAddCardEnabled: useAppSelector(selectIsAddCardEnabled),
    addCard: (options: AddCardOptions) => addCard(theme, options),
  };
}
