/*
 * Shows a refund's bank reference with a copy button and a link that explains what the reference
 * is. Whether the explanation is open is state of the outer component; the bubble holds none and
 * only reports presses through its callback.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { CopyButton } from '@/design/button/CopyButton';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { refundTexts as texts } from './refund-texts';
import { formatCompletedDate } from './refund-times';

/** A bubble above the link that opened it. A press on it or around it closes it. */
function ArnTooltip({ onClose }: { onClose(): void }) {
  // The backdrop comes before the bubble, and the bubble takes no pointer events, so a press on
  // the bubble falls through to the backdrop and closes it. The backdrop is placed from the parent
  // View, not the screen: it reaches 1000 above and 100 to the left of it, but ends at the
  // parent's bottom and right edges.
  const t = useTranslate();
  const theme = useTheme();
  return (
    <>
      <Pressable
        testID="arn-tooltip-backdrop"
        eventName="arn-tooltip-backdrop"
        accessibilityRole="button"
        accessibilityLabel={t(texts.CloseTooltip)}
        onPress={onClose}
        style={{ position: 'absolute', top: -1000, bottom: 0, left: -100, right: 0 }}
      />
      <View
        pointerEvents="none"
        aria-live="polite"
        style={theme.style('absolute bottom-10 start-0 w-full max-w-70 gap-1 p-3 rounded-xl bg-inverse')}
      >
        <View
          style={[
            theme.style('absolute -bottom-1 start-6 w-3 h-3 bg-inverse'),
            { transform: [{ rotate: '45deg' }] },
          ]}
        />
        <Text textKey={texts.WhatIsARN} type="body-1" tone="onInverse" />
        <Text textKey={texts.ARNTooltipText} type="body-4" tone="onInverse" />
      </View>
    </>
  );
}

/** The bank's reference of a refund: to read, to copy and to have explained. */
export function ArnInfoContent({ arn, completedAt }: { arn: string; completedAt?: string }) {
  const t = useTranslate();
  const theme = useTheme();
  // Starts closed, and is lost when this content unmounts, for example when its accordion item is
  // folded.
  const [isExplained, setIsExplained] = useState(false);
  // The double negation turns an empty date into false, as React Native takes no bare string
  // inside a View. The space before the reference parts it from the translated label and is only
  // in the shown text: the copy button gets the bare value.
  return (
    <View>
      {!!completedAt && (
        <Text textWithoutTranslation={formatCompletedDate(completedAt)} type="body-4" tone="muted" />
      )}
      <View style={theme.style('flex-row items-center')}>
        <Text textKey={texts.YourARNIs} type="body-4" style={theme.style('shrink')}>
          <Text selectable textWithoutTranslation={` ${arn}`} type="body-700" tone="warning" />
        </Text>
        <CopyButton
          testID="copy-arn-button"
          value={arn}
          label={t(texts.CopyARN)}
          copiedLabel={t(texts.ARNCopied)}
        />
      </View>
      <Pressable
        testID="what-is-arn-button"
        eventName="what-is-arn-button"
        accessibilityRole="button"
        aria-expanded={isExplained}
        onPress={() => setIsExplained(!isExplained)}
        style={theme.style('self-start justify-center h-8')}
      >
        <Text textKey={texts.WhatIsARN} type="body-5" tone="info" style={theme.style('underline')} />
      </Pressable>
      {isExplained && <ArnTooltip onClose={() => setIsExplained(false)} />}
    </View>
  );
}
