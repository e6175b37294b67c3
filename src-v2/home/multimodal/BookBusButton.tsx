import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { ScalePressable } from '@/design/press/ScalePressable';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { multimodalTexts as texts } from './multimodal-texts';

/** Larger than the button, which it mustn't stretch. */
const ANIMATION = { position: 'absolute', width: 150, height: 150 } as const;

/** Leads to the camera and the keypad for the code of a bus. */
export function BookBusButton({ onPress }: { onPress(): void }) {
  const t = useTranslate();
  return (
    <ScalePressable
      testID="book-bus-button"
      accessibilityLabel={t(texts.BookBusButton)}
      onPress={onPress}
      style={[
        tailwind.style('grow items-center justify-center overflow-hidden'),
        { width: 95, minHeight: 68, borderRadius: 22, backgroundColor: '#016ACD' },
      ]}
    >
      <LottieWithFallback name="scan" autoPlay loop style={ANIMATION} />
    </ScalePressable>
  );
}
