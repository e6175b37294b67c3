/*
 * Decodes a promotion from configuration and draws it as a scrolling sheet. Each field may be
 * absent, so the heading, picture, coupon and terms are drawn only when their content is there,
 * while the main button is there in any case. The caller owns the ref of the sheet; the button
 * dismisses the sheet through it and may then open a link. Both the button and the link to the
 * terms go through the same helper, which logs a failure instead of throwing it.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { text, texts } from '@/api/codec/scalars';
import { logger } from '@/app/log/logger';
import { Button } from '@/design/button/Button';
import { CopyButton } from '@/design/button/CopyButton';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { promotionTexts } from './promotion-texts';

/**
 * These two stay the same in every theme. The coupon's white text and the gold on the main button
 * rely on the dark ground behind them.
 */
const GOLD = '#FFD77A';
const DARK = '#1F1B16';

/** What a banner's promotion says. It comes from configuration, where anything may be missing. */
export const readPromotion = record({
  title: optional(text),
  subtitle: optional(text),
  imageUrl: optional(text),
  imageTitle: optional(text),
  offerText: optional(text),
  couponCode: optional(text),
  terms: optional(texts),
  termsUrl: optional(text),
  buttonText: optional(text),
  /** Opened by the main button, which otherwise only closes the sheet. */
  buttonUrl: optional(text),
});
/**
 * Derived from the decoder, so a field added to the record above is in the type at once.
 */
export type Promotion = Value<typeof readPromotion>;

/**
 * The catch settles a failed opening in the log, so press handlers can call this without awaiting
 * it and leave no unhandled rejection.
 */
const open = (url: string) =>
  void openOutside(url).catch(error => logger.error('The promotion’s page did not open:', error));

/**
 * Shows the code untranslated, since it must be typed exactly so, and puts it into the translated
 * label of the copy button: SAVE10 gives "Copy the code SAVE10" in English. The ground is white at
 * about 15 per cent (hex 26 is 38 of 255), which is only visible because the modal lays its dark
 * block beneath.
 */
function Coupon({ code }: { code: string }) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View
      style={theme.style(
        'flex-row items-center justify-between m-4 ps-4 pe-2 h-12 rounded-xl bg-[#FFFFFF26]',
      )}
    >
      <Text
        textWithoutTranslation={code}
        type="callout-2"
        style={{ fontSize: 14, letterSpacing: 1, color: '#FFFFFF' }}
      />
      <View style={{ backgroundColor: GOLD, borderRadius: 10 }}>
        <CopyButton value={code} label={t(promotionTexts.CopyTheCode, [code])} testID="promotion_copy" />
      </View>
    </View>
  );
}

/**
 * `terms` is optional in a promotion but required here: the modal defaults it to an empty list and
 * draws this part only when the list has an entry. The numbers start at 1 for index 0. Each term
 * is also its React key, so the terms of one promotion have to differ from one another.
 */
function Terms({ terms, termsUrl }: Required<Pick<Promotion, 'terms'>> & Pick<Promotion, 'termsUrl'>) {
  const theme = useTheme();
  return (
    <View style={theme.style('rounded-2xl bg-surface p-4 gap-2')}>
      {terms.map((term, index) => (
        <View key={term} style={theme.style('flex-row')}>
          <Text
            textWithoutTranslation={`${index + 1}.`}
            type="body-1"
            tone="muted"
            style={{ minWidth: 20 }}
          />
          <Text textWithoutTranslation={term} type="body-1" tone="muted" style={{ flex: 1 }} />
        </View>
      ))}
      {!!termsUrl && (
        <Pressable
          testID="promotion_terms"
          eventName="promotion_terms"
          accessibilityRole="link"
          hitSlop={12}
          onPress={() => open(termsUrl)}
        >
          <Text textKey={promotionTexts.AllTerms} type="body-1" style={{ textDecorationLine: 'underline' }} />
        </Pressable>
      )}
    </View>
  );
}

interface PromotionalModalProps {
  /**
   * Created by the caller, which opens the sheet; the modal passes it on and uses it to dismiss.
   */
  sheetRef: RefObject<SheetHandle | null>;
  promotion: Promotion;
}

/** The sheet that a banner opens for a promotion with a coupon. */
export function PromotionalModal({ sheetRef, promotion }: PromotionalModalProps) {
  const theme = useTheme();
  // The inset is added to the fixed 16 below the button, so an inset of 34 leaves 50 and the
  // button clears the system's own bar.
  const { bottom } = useSafeAreaInsets();
  // Only `terms` needs a default, because its length is read below. The other fields are tested
  // for truthiness, so an empty text hides its part just as a missing one does.
  const { title, subtitle, imageUrl, imageTitle, offerText, couponCode, terms = [], termsUrl } = promotion;
  // The sheet is told to close first and the link is opened straight after, without waiting for
  // the closing. If the ref is still null, the dismissal is skipped and the link opens all the
  // same.
  const press = () => {
    sheetRef.current?.dismiss();
    if (promotion.buttonUrl) open(promotion.buttonUrl);
  };
  // The `!!` before each condition turns an empty text into `false`, which draws nothing, where a
  // bare string directly inside a View can be rejected by React Native. The image title and the
  // offer lie over the picture, so without an `imageUrl` neither is shown; a coupon alone still
  // gets the dark block. The button takes its configured text as it is and falls back to a
  // translated key.
  return (
    <PopUpModal sheetRef={sheetRef} isScrollable showHandle borderRadius={24}>
      <View
        testID="promotional_modal"
        style={[theme.style('px-4 pt-2 gap-4'), { paddingBottom: bottom + 16 }]}
      >
        <View style={theme.style('items-center gap-1')}>
          {!!title && (
            <Text
              textWithoutTranslation={title}
              type="title-3"
              accessibilityRole="header"
              style={theme.style('text-center')}
            />
          )}
          {!!subtitle && (
            <Text textWithoutTranslation={subtitle} type="subhead-2" style={theme.style('text-center')} />
          )}
        </View>
        {!!(imageUrl || couponCode) && (
          <View style={[theme.style('rounded-2xl overflow-hidden'), { backgroundColor: DARK }]}>
            {!!imageUrl && (
              <View style={{ height: 300 }}>
                <Image image={imageUrl} resizeMode="cover" style={{ width: '100%', height: 300 }} />
                {!!(imageTitle || offerText) && (
                  <View style={theme.style('absolute inset-x-0 bottom-0 px-4 py-3 bg-[#000000B3]')}>
                    <Text
                      textWithoutTranslation={imageTitle ?? ''}
                      type="title-2"
                      style={{ fontSize: 24, color: GOLD }}
                    />
                    <Text
                      textWithoutTranslation={offerText ?? ''}
                      type="subhead-2"
                      style={{ color: '#FFFFFF' }}
                    />
                  </View>
                )}
              </View>
            )}
            {!!couponCode && <Coupon code={couponCode} />}
          </View>
        )}
        {terms.length > 0 && <Terms terms={terms} termsUrl={termsUrl} />}
        <Button
          testID="promotion_button"
          {...(promotion.buttonText
            ? { text: promotion.buttonText }
            : { textKey: promotionTexts.CloseThePromotion })}
          bgColor={DARK}
          textColor={GOLD}
          onPress={press}
        />
      </View>
    </PopUpModal>
  );
}
