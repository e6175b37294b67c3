/*
 * Shows the card where the rental's length is set, with the dial and the list as two controls over
 * one value in the session. Either one calls `setHours`, which stores a package, and the hours
 * read back from the store then update both. The card holds no state of its own, so the two
 * controls can't disagree. Its last row opens the policy sheet through a shared ref.
 */
import { View } from 'react-native';
import { selectRentalDistance } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { CircularSlider } from './CircularSlider';
import { MAX_HOURS, MIN_HOURS, packageOf } from './dial';
import { HoursDropdown, hourWord } from './HoursDropdown';
import { rentalTexts as texts } from './rental-texts';

/**
 * The session takes a whole package and not a bare number, so hours go through `packageOf` first.
 */
const setHours = (hours: number) => void dispatch(sessionActions.setRentalPackage(packageOf(hours)));

/** How long the cab is rented, by the dial or from a list. */
export function CustomiseRental() {
  const theme = useTheme();
  const t = useTranslate();
  // The session counts in seconds and the controls need whole hours: 14400 gives 4, and 9000,
  // which is 2.5 hours, rounds to 3.
  const hours = useAppSelector(({ session }) => Math.round(session.rentalDuration / 3600));
  // Metres to kilometres, without rounding: 40000 shows as 40.
  const kilometres = useAppSelector(selectRentalDistance) / 1000;
  // The sheet behind this ref is rendered by `RentalPolicy`; while it isn't mounted, the press
  // does nothing.
  const { rentalPolicyModalRef } = useRefsContext();
  return (
    <View testID="customise-rental" style={[theme.style('gap-4 p-4 rounded-2xl bg-surface'), cardShadow]}>
      <Text textKey={texts.RentalFor} type="subhead-1" accessibilityRole="header" />
      <CircularSlider
        hours={hours}
        onChange={setHours}
        label={t(texts.RentalDuration)}
        valueText={`${hours} ${t(hourWord(hours))}`}
      >
        <Text textWithoutTranslation={hours} type="title-800" style={{ fontSize: 44, lineHeight: 52 }} />
        <Text textKey={hourWord(hours)} type="subhead-1" />
        <Text textKey={texts.RentalIncludes} args={[kilometres]} type="body-5" tone="muted" />
      </CircularSlider>
      <HoursDropdown min={MIN_HOURS} max={MAX_HOURS} value={hours} onChange={setHours} />
      <Pressable
        testID="open-rental-policy"
        eventName="open-rental-policy"
        accessibilityRole="button"
        onPress={() => rentalPolicyModalRef.current?.present()}
        style={theme.style('flex-row items-center justify-center gap-2 min-h-11')}
      >
        <LineIcon name="info" size={18} color={theme.info} />
        <Text textKey={texts.RentalPolicy} type="body-1" tone="info" />
      </Pressable>
    </View>
  );
}
