/*
 * Shows one of four things in a fixed frame: a spinner, an offer to load the photo again, an offer
 * to add one, or the photo with its change badge. PassPhotoFrame works out how long the photo is
 * needed, asks usePassPhotoWithStatus for it, and lets content() choose by the answer. Both the
 * offer to add and the badge end in takePassPhoto, which is told by its second argument whether a
 * photo is being replaced.
 */
import { Image, StyleSheet, View } from 'react-native';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { trustedNow } from '@/app/time/trusted-time';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { DAY_MS } from '../../passes/pass-dates';
import { usePassPhotoWithStatus } from '../../passes/pass-photo';
import { passTexts as texts } from '../../passes/pass-texts';
import { takePassPhoto } from '../../passes/take-pass-photo';

type PhotoChangeBadgeProps = Pick<
  PurchasedPassAPIEntity,
  'photoChangedCount' | 'maxPhotoChangeConfigCount' | 'photoUploadTimeLimit'
> & { onPress(): void };

/**
 * The count starts at 0 when the pass carries none, while the maximum has no default: without it
 * there is no badge at all.
 */
function PhotoChangeBadge({
  photoChangedCount: used = 0,
  maxPhotoChangeConfigCount: most,
  photoUploadTimeLimit,
  onPress,
}: PhotoChangeBadgeProps) {
  const theme = useTheme();
  const t = useTranslate();
  // This hook has to stay above the early return below, because React needs the same hooks in the
  // same order on each render. It is checked each second, so the badge locks while the screen is
  // open.
  const isTooLate = useEachSecond(() => trustedNow() > Date.parse(photoUploadTimeLimit ?? ''));
  if (most === undefined || !photoUploadTimeLimit) return null;
  // With a maximum of 2, one used change leaves the button open and the second closes it. A
  // maximum of 0 still shows the badge, locked at 0/0, as 0 >= 0.
  const disabled = used >= most || isTooLate;
  return (
    <View
      style={theme.style(
        'absolute bottom-1.5 right-1.5 flex-row items-center gap-1 h-7 px-2.5 rounded-full bg-inverse',
        disabled && 'opacity-60',
      )}
    >
      <LineIcon name="edit" size={13} color={theme.onInverse} />
      <Text aria-hidden textWithoutTranslation={`${used}/${most}`} type="body-7" tone="onInverse" />
      {/* Covers the count, since its label says the count in words. */}
      <Pressable
        testID="pass-photo-change-badge"
        eventName="pass-photo-change-badge"
        accessibilityRole="button"
        accessibilityLabel={t(disabled ? texts.PassPhotoChangesUsed : texts.ChangePassPhoto, [used, most])}
        disabled={disabled}
        hitSlop={10}
        onPress={onPress}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // A conductor has to know the face: in a wide window it would be cut, and in a very
  // narrow one there would be none.
  frame: { minWidth: 100, minHeight: 120, maxWidth: 240 },
});

/** The holder's photo. A pass whose photo never arrived asks for one. */
export function PassPhotoFrame({ pass }: { pass: PurchasedPassAPIEntity }) {
  const theme = useTheme();
  const t = useTranslate();
  const { passPhotoMediaId, profilePicture = '' } = pass;
  // The latest end among the pass and its renewals: a pass to 31 March with a renewal to 30 April
  // gives 30 April. With no renewals the pass's own end is left. Each date has to parse, since a
  // single NaN makes Math.max return NaN.
  const lastDay = Math.max(
    Date.parse(pass.expiryDate),
    ...pass.futureRenewals.map(({ endDate }) => Date.parse(endDate)),
  );
  const { uri, isFetching, retry } = usePassPhotoWithStatus(
    passPhotoMediaId,
    profilePicture,
    lastDay + DAY_MS,
  );

  // The id serves as test id and as event name, so changing one changes the other too.
  const prompt = (id: string, textKey: TextKey, onPress: () => void) => (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-1 items-center justify-center gap-2 p-2')}
    >
      <LineIcon name="user" size={32} />
      <Text textKey={textKey} type="callout-2" tone="info" style={theme.style('text-center')} />
    </Pressable>
  );

  // The order of the checks matters: fetching wins over all else, so neither offer flashes up
  // while the photo may still come.
  function content() {
    if (isFetching) return <ActivityIndicator color={theme.faint} aria-label={t('Loading')} />;
    // A retry function without a photo means that loading can be tried again, so the rider isn't
    // asked for a new picture. This has to come before the offer to add one.
    if (!uri && retry) return prompt('pass-reload-photo', texts.ReloadPassPhoto, () => void retry());
    if (!uri) return prompt('pass-add-photo', texts.AddPassPhoto, () => takePassPhoto(pass, false));
    return (
      <>
        <Image
          testID="pass-photo"
          source={{ uri }}
          accessibilityLabel={t(texts.YourPassPhoto)}
          style={StyleSheet.absoluteFill}
        />
        <PhotoChangeBadge {...pass} onPress={() => takePassPhoto(pass, true)} />
      </>
    );
  }
  // The photo is placed absolutely and lends the frame no size, so the minimum measures in
  // styles.frame keep it from collapsing.
  return (
    <View style={[theme.style('flex-1 justify-center rounded-2xl overflow-hidden bg-surface'), styles.frame]}>
      {content()}
    </View>
  );
}
