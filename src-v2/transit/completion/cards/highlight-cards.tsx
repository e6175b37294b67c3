/*
 * Puts a share button under the card's face and shares a picture of the card. A press mounts an
 * invisible still copy, waits for it to be drawn, then passes its view and a message to the
 * platform's sharing. The copy goes away when the run ends, and the two exported cards differ only
 * in their fallback flag.
 */
import { type Ref, useRef } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { wait } from '@/app/async/wait';
import { logger } from '@/app/log/logger';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { getTranslationString as t } from '@/i18n/translate';
import { sharePicture } from '@/platform/share/share-picture';
import { completionTexts as texts } from '../completion-texts';
import { CardFace, type HighlightCardProps } from './CardFace';

type CardProps = HighlightCardProps & { isFallback: boolean };

/**
 * The copy is mounted by the same press that captures it, so it needs this long to get onto the
 * screen first.
 */
const DRAWN_WITHIN_MS = 350;
/**
 * Two equal chevrons, the second 7 units below the first.
 */
const DOUBLE_UP_ARROW = ['M6 12l6-6 6 6', 'M6 19l6-6 6 6'];

/**
 * Reads the store directly, since it runs on a press and not during a render, where hooks would
 * work.
 */
function shareMessage() {
  const { textConfig, uiConfig, constants } = selectAppConfig(store.getState());
  // An empty Android link also falls back to the website, which `??` would not do.
  const link = uiConfig.shareRideCardConfig.shareLinks.android || constants.websiteLink;
  return `${t(texts.CheckOutMyJourneyCompleteCard)}\n\n${t(texts.DownloadAppFrom, [textConfig.appReadableName])} \n${link}`;
}

/**
 * Serves both as the callback for failures and as the catch for a rejection, so `share` still
 * resolves and the button can be pressed again.
 */
const logFailure = (error: unknown) => logger.warn('[HighlightCard] The card was not shared:', error);

/** The card as it is shared: without motion, on a ground of its own. */
function StaticJourneyHighlightCard({ ref, ...card }: CardProps & { ref: Ref<View> }) {
  const theme = useTheme();
  // `collapsable={false}` keeps Android from flattening this view away, which would leave the ref
  // nothing to capture.
  return (
    <View ref={ref} collapsable={false} style={theme.style('p-6 bg-accentSoft')}>
      <CardFace {...card} isStill />
    </View>
  );
}

const ShareWithFriendsButton = ({
  onShareWithFriends,
  isLoading,
}: {
  onShareWithFriends(): void;
  isLoading: boolean;
}) => (
  <Button
    type="secondary"
    textKey={texts.ShareWithFriends}
    suffix={<LineIcon name={DOUBLE_UP_ARROW} size={18} />}
    testID="share-with-friends-button"
    isLoading={isLoading}
    onPress={onShareWithFriends}
  />
);

function HighlightCard(card: CardProps) {
  const stillCopy = useRef<View>(null);
  const { isRunning: isCapturing, run } = useOneAtATime();
  const share = async () => {
    await wait(DRAWN_WITHIN_MS);
    // Read after the wait, as the ref is still empty when the press begins. It is null again if
    // the card was closed meanwhile, and then nothing is shared.
    const view = stillCopy.current;
    if (view)
      await sharePicture({ view, fileName: 'imageCaptured.png', message: shareMessage() }, logFailure).catch(
        logFailure,
      );
  };
  // The copy lies over the card at opacity 0, hidden from touches and screen readers.
  return (
    <View testID={card.isFallback ? 'fallback-highlight-card' : 'journey-highlight-card'} style={{ gap: 12 }}>
      <CardFace {...card} />
      <ShareWithFriendsButton isLoading={isCapturing} onShareWithFriends={() => run(share)} />
      {isCapturing && (
        <View
          aria-hidden
          pointerEvents="none"
          style={{ position: 'absolute', top: 0, left: 0, right: 0, opacity: 0 }}
        >
          <StaticJourneyHighlightCard ref={stillCopy} {...card} />
        </View>
      )}
    </View>
  );
}

export const JourneyHighlightCard = (card: HighlightCardProps) => (
  <HighlightCard {...card} isFallback={false} />
);
export const FallbackHighlightCard = (card: HighlightCardProps) => <HighlightCard {...card} isFallback />;
