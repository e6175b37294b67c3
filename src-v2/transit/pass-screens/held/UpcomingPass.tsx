/*
 * Shows a paid pass that hasn't begun as a dark card, and opens a sheet with its dates and actions
 * on a tap. UpcomingPass holds only whether the sheet is open and passes its props on to it. Which
 * actions appear depends on which callbacks the caller gives: a booked pass can be started today
 * or given a photo, while a renewal gets neither and is merely explained. The work itself stays
 * with the caller.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTextFrom } from '@/i18n/translate';
import { endDateOf, formatPassDay, formatPassTime, lastMidnightInIndia } from '../../passes/pass-dates';
import { passTexts as texts } from '../../passes/pass-texts';
import { lookOf, type PassLook, PassThumbnail } from '../card/pass-art';

function PreBookedPassCard({
  activeFrom,
  look,
  lacksPhoto,
  handleOnPress,
}: {
  activeFrom: string;
  look: PassLook;
  /**
   * Follows from the presence of onAddPhoto in UpcomingPass, so the line about the photo and the
   * button in the sheet appear together.
   */
  lacksPhoto: boolean;
  handleOnPress(): void;
}) {
  const theme = useTheme();
  const firstDay = useTextFrom(() => formatPassTime(activeFrom, 'DD MMM YYYY'));
  return (
    <Pressable
      testID="prebooked_pass_card_button"
      eventName="prebooked_pass_card_button"
      accessibilityRole="button"
      onPress={handleOnPress}
      style={({ pressed }) => [
        theme.style('min-h-17 flex-row items-center gap-3 px-4 py-2 rounded-[20px] bg-inverse'),
        pressed && { transform: [{ scale: 0.96 }] },
      ]}
    >
      <PassThumbnail look={look} />
      <View style={theme.style('flex-1')}>
        <Text textKey={texts.UpcomingPass} type="callout-1" tone="onInverse" />
        <Text textKey={texts.ActiveFromDate} args={[firstDay]} type="body-5" style={{ color: '#7BE495' }} />
        {lacksPhoto && <Text textKey={texts.PassStatusPhotoPending} type="body-5" tone="onInverse" />}
      </View>
      <Text
        textKey={texts.ViewUpcomingPass}
        type="body-7"
        style={theme.style('px-3 py-1.5 rounded-lg overflow-hidden bg-surface')}
      />
    </Pressable>
  );
}

interface UpcomingPassProps {
  /**
   * More than a label: it decides the thumbnail's look, gives the title, with its code in place of
   * a missing name, and lets endDateOf work out the end for a start today.
   */
  product: PassAPIEntity;
  startDate: string;
  /**
   * The end as booked. It belongs to startDate and doesn't hold for a start today, for which the
   * sheet works out another end.
   */
  endDate: string;
  /** Starts it now, and tells whether that worked. Nothing for a renewal, which follows a running pass. */
  onActivateToday?(): Promise<boolean>;
  /** Gives it the photo that never arrived, so that the first bus accepts it. */
  onAddPhoto?(): void;
}

/**
 * Two end dates can stand in this sheet: the booked one in the box at the top, and in the text
 * about starting today the one counted from the last midnight in India. So the rider can compare
 * them before giving up the later start. When a photo is lacking, adding it becomes the main
 * button and starting today the secondary one.
 */
function BusPassActivationModal({
  product,
  startDate,
  endDate,
  onActivateToday,
  onAddPhoto,
  onClose,
}: UpcomingPassProps & { onClose(): void }) {
  const theme = useTheme();
  // Wraps the start, and isRunning shows it on the button. The sheet closes only when
  // onActivateToday resolves to true; on false it stays open, so the rider can try again, and the
  // caller has already told of the failure.
  const { isRunning, run } = useOneAtATime();
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={texts.UpcomingPass} testID="pass-activation">
        <View style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-page')}>
          <LineIcon name="calendar" />
          <View style={theme.style('flex-1')}>
            <Text textWithoutTranslation={product.name ?? product.code} type="callout" />
            <Text
              textKey={texts.PassValidFromTo}
              args={[formatPassDay(startDate), formatPassDay(endDate)]}
              type="body-4"
              tone="muted"
            />
          </View>
        </View>
        {onAddPhoto && (
          <Button
            textKey={texts.AddPassPhoto}
            testID="pass-add-photo"
            onPress={() => {
              // Closes before the photo is asked for, so that this sheet doesn't stay open behind
              // that step.
              onClose();
              onAddPhoto();
            }}
          />
        )}
        <Text
          textKey={onActivateToday ? texts.ActivatePassTodayDetail : texts.RenewalFollowsByItself}
          args={[formatPassDay(endDateOf(product, lastMidnightInIndia()))]}
          type="body-2"
          tone="muted"
        />
        {onActivateToday && (
          <Button
            textKey={texts.ActivatePassToday}
            type={onAddPhoto ? 'secondary' : 'primary'}
            testID="pass-activate-today"
            isLoading={isRunning}
            onPress={() => run(async () => (await onActivateToday()) && onClose())}
          />
        )}
        <Button type="clear" textKey="Close" testID="pass-activation-close" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}

/** A pass or a renewal that is paid and starts later. */
export function UpcomingPass(props: UpcomingPassProps) {
  // Each card has its own state, so opening one renewal leaves the others shut. The sheet is
  // mounted only while open, and a new opening starts with nothing running.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <PreBookedPassCard
        activeFrom={props.startDate}
        look={lookOf(props.product)}
        lacksPhoto={!!props.onAddPhoto}
        handleOnPress={() => setIsOpen(true)}
      />
      {isOpen && <BusPassActivationModal {...props} onClose={() => setIsOpen(false)} />}
    </>
  );
}
