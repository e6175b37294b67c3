/*
 * Offers a card that asks for the notification permission and, once it is granted, turns into a
 * short thank-you before it disappears. The slot decides from the config whether the card is
 * mounted at all. The card takes its state from the permission hook, and a press runs that hook's
 * request. The hook then reports the grant through the callback, which starts the thanks and,
 * after a press, saves the categories.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { IconTile } from '@/design/icons/IconTile';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { push } from '@/platform/push/push';
import { TRANSACTIONAL_NOTIFICATION_CATEGORIES } from '../categories/categories';
import { saveCategories } from '../categories/save-categories';
import { notificationTexts as texts } from '../notification-texts';
import { BlockedHint } from './BlockedHint';
import { useNotificationPermission } from './use-notification-permission';

/**
 * How long the thanks stay, in milliseconds: five seconds.
 */
const ALL_SET_MS = 5000;

const Lines = ({ titleKey, lineKey }: { titleKey: AnyTextKey; lineKey: AnyTextKey }) => (
  <View style={tailwind.style('flex-1')}>
    <Text textKey={titleKey} type="subhead-3" />
    <Text textKey={lineKey} type="body-4" tone="muted" />
  </View>
);

/** Asks a waiting rider for the notification permission, thanks them for a moment, and goes. */
function NotificationNudgeCard() {
  const theme = useTheme();
  const [isShowingAllSetNudge, setIsShowingAllSetNudge] = useState(false);
  // A ref, since no rendering depends on it. It stays true after the first press, so a grant that
  // only comes later, on the way back from the settings, still saves the categories.
  const wasPressed = useRef(false);
  const { isChecked, isGranted, needsExplaining, requestOrOpenSettings } = useNotificationPermission({
    onGrant() {
      // The hook calls this only if an earlier check found the permission missing, so a rider who
      // had allowed notifications all along gets no thanks.
      setIsShowingAllSetNudge(true);
      // A rider who allows notifications elsewhere, such as in the phone's settings, keeps the categories
      // chosen before.
      if (wasPressed.current) void saveCategories(() => TRANSACTIONAL_NOTIFICATION_CATEGORIES);
    },
  });
  // The cleanup stops the timer if the card goes away before the time is up.
  useEffect(() => {
    if (!isShowingAllSetNudge) return;
    const timer = setTimeout(() => setIsShowingAllSetNudge(false), ALL_SET_MS);
    return () => clearTimeout(timer);
  }, [isShowingAllSetNudge]);

  // Until the first check is done the stored answer may be out of date, so nothing shows. After a
  // grant, only the running thanks keep the card up.
  if (!isChecked || (isGranted && !isShowingAllSetNudge)) return null;
  const row = theme.style('flex-row items-center gap-3 p-3');
  return (
    <Animated.View entering={FadeIn.duration(300)} style={theme.style('rounded-2xl border border-line')}>
      {isGranted ? (
        <View testID="notification-nudge-all-set" aria-live="polite" style={row}>
          <IconTile name="check" look="success" />
          <Lines
            titleKey={texts.YouAreAllSetNudgeTitle}
            lineKey={texts.WeWillPingYouWhenADriverAcceptsNudge}
          />
        </View>
      ) : (
        <Pressable
          testID="notification-nudge-card"
          eventName="notification_nudge_card"
          accessibilityRole="button"
          onPress={() => {
            // Must come before the request, because the grant can be reported while that is still
            // running, and the callback reads this.
            wasPressed.current = true;
            void requestOrOpenSettings();
          }}
          style={row}
        >
          <IconTile name="bell" look="accent" />
          <Lines titleKey={texts.TurnOnRideAlerts} lineKey={texts.PromotionsAndOffersStaysOff} />
          <LineIcon name="chevron-right" size={20} color={theme.faint} />
        </Pressable>
      )}
      {needsExplaining && <BlockedHint />}
    </Animated.View>
  );
}

/** The nudge, in editions that offer it while a driver is looked for. */
export function NotificationNudgeSlot() {
  const { enabled, showOnLookingForRides } =
    useAppSelector(selectAppConfig).flowConfig.notificationPreferencesConfig;
  // Deciding here rather than in the card means that the permission isn't checked or listened to
  // where the nudge isn't offered.
  return push.isServed && enabled && showOnLookingForRides ? <NotificationNudgeCard /> : null;
}
