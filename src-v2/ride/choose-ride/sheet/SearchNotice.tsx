import type { LineIconName } from '@/design/icons/line-icons';
import { StateView } from '@/design/screen/StateView';
import type { AnyTextKey } from '@/i18n/translate';

export interface SearchNoticeProps {
  icon: LineIconName;
  titleKey: AnyTextKey;
  descriptionKey: AnyTextKey;
  onRetry(): void;
  onChangePickup(): void;
}

/** Stands in the place of the ride options when there are none, with what the rider can do. */
export const SearchNotice = ({ onRetry, onChangePickup, ...notice }: SearchNoticeProps) => (
  <StateView
    {...notice}
    action={{ textKey: 'Retry', testID: 'search-retry', onPress: onRetry }}
    otherAction={{ textKey: 'ChangePickup', testID: 'search-change-pickup', onPress: onChangePickup }}
  />
);
