/*
 * Draws a labelled id with a button that copies it and confirms this with a toast of 1.5 seconds.
 */
import { View } from 'react-native';
import { CopyButton, copyTexts } from '@/design/button/CopyButton';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { showToast } from '@/design/toast/show-toast';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { pastRideTexts as texts } from './details/details-texts';

/**
 * Twelve characters still fit whole. From 13 on, the first 10 and three dots remain, so the short
 * form is at most as long as the id itself.
 */
const shortened = (id: string) => (id.length > 12 ? `${id.slice(0, 10)}...` : id);

/** An id as support asks for it: shortened on the screen, whole on the clipboard. */
export function RideIdRow({
  id,
  labelKey = texts.RideId,
  testID,
}: {
  id: string;
  labelKey?: AnyTextKey;
  testID: string;
}) {
  // Both the button's label and the visible text carry the short form; `value` has to stay the
  // full id.
  const t = useTranslate();
  return (
    <View style={tailwind.style('flex-row items-center justify-between -my-1.5')}>
      <Text textKey={labelKey} type="body" tone="muted" />
      <CopyButton
        testID={testID}
        value={id}
        label={t(texts.CopyNamedId, [t(labelKey), shortened(id)])}
        onCopied={() => showToast(copyTexts.Copied, { tone: 'success', durationMs: 1500 })}
      >
        <Text textWithoutTranslation={shortened(id)} type="body-1" />
      </CopyButton>
    </View>
  );
}
