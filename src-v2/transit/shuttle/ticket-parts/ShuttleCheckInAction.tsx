/*
 * Shows where the rider stands with check-in: a badge once it is done, a button while it is
 * possible, and nothing otherwise. It keeps no state: the parent passes both flags in and acts on
 * the press.
 */
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';

const BLUE = '#005FDA';

interface ShuttleCheckInActionProps {
  isCheckedIn: boolean;
  withinCheckInWindow: boolean;
  onCheckIn(): void;
}

export function ShuttleCheckInAction({
  isCheckedIn,
  withinCheckInWindow,
  onCheckIn,
}: ShuttleCheckInActionProps) {
  // Stands above the early returns, because hooks have to run in the same order on every render.
  const t = useTranslate();
  // Comes before the window check, so the badge stays when the window closes. It is a plain view
  // and can't be pressed.
  if (isCheckedIn) {
    return (
      <View testID="shuttle-ticket-checked-in" style={[styles.action, { backgroundColor: BLUE }]}>
        <LineIcon name="check" size={16} color="#FFFFFF" />
        <Text textKey={texts.CheckedIn} type="body-700" tone="onInverse" />
      </View>
    );
  }
  if (!withinCheckInWindow) return null;
  return (
    <ScalePressable
      testID="shuttle-ticket-check-in"
      accessibilityLabel={t(texts.CheckIn)}
      hitSlop={6}
      onPress={onCheckIn}
      style={[styles.action, styles.button]}
    >
      <LineIcon name="bus" size={16} color={BLUE} />
      <Text textKey={texts.CheckIn} type="body-700" style={{ color: BLUE }} />
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  action: {
    height: 38,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 12,
  },
  button: { borderWidth: 1.5, borderColor: BLUE, backgroundColor: '#FFFFFF' },
});
