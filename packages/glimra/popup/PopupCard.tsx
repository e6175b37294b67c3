/*
 * Draws one pop-up as a card in a modal, with an optional picture, text and button above which a
 * close button floats. It keeps no state: the pop-up and its colours come in as props, and the
 * close button, the action button and the modal's own closing all go through `close`. That marks
 * the pop-up as viewed in the store, whose change takes the card off the screen.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { CachedPicture } from '../kit/CachedPicture';
import { GlimraImage } from '../kit/GlimraImage';
import { GlimraModal } from '../kit/GlimraModal';
import { GlimraPressable } from '../kit/GlimraPressable';
import { GlimraText } from '../kit/GlimraText';
import { colors, secondaryText } from '../kit/tokens';
import { words } from '../kit/words';
import { markPopupViewed, type Popup, type PopupMetadata } from '../module/popup';
import { getHost } from '../module/service';

export function PopupCard({ popup, metadata }: { popup: Popup; metadata: PopupMetadata }) {
  // The defaults step in for each colour separately, so metadata may set just one of the two. They
  // apply to undefined only, not to an empty string.
  const { buttonBackgroundColor = colors.neutral900, buttonTextColor = colors.neutral100 } = metadata;
  const eventProps = { popup_id: popup.id };
  // Closing counts as viewing: the id joins the person's closed pop-ups, so `fetchPopup` won't
  // offer it again, and `shown` is cleared if it still holds this id.
  const close = () => markPopupViewed(popup.id);
  function follow() {
    // Comes first, so that a button without a link still closes the card. `popup` is a prop of
    // this render, hence its link can be read after the store has let go of it.
    close();
    if (popup.link) getHost().openLink(popup.link);
  }

  return (
    <GlimraModal transparent animationType="fade" aria-label={popup.title} onClose={close}>
      <View style={styles.backdrop}>
        <View testID="content-popup" style={styles.card}>
          <ScrollView>
            {popup.imageUrl && (
              <CachedPicture mediaId={`popup-${popup.id}`} url={popup.imageUrl} style={styles.picture} />
            )}
            <View style={[styles.words, !popup.imageUrl && styles.belowClose]}>
              <GlimraText text={popup.title} typography="subHead900" role="heading" style={styles.title} />
              {popup.text && <GlimraText text={popup.text} typography="tag" style={styles.text} />}
              {popup.buttonText && (
                <GlimraPressable
                  tag="popup-button"
                  eventProps={eventProps}
                  onPress={follow}
                  style={[styles.button, { backgroundColor: buttonBackgroundColor }]}
                >
                  <GlimraText
                    text={popup.buttonText}
                    typography="subHead800"
                    style={{ color: buttonTextColor }}
                  />
                </GlimraPressable>
              )}
            </View>
          </ScrollView>
          <GlimraPressable
            tag="popup-close"
            eventProps={eventProps}
            label={words.close}
            onPress={close}
            style={styles.close}
          >
            <GlimraImage icon="vr_ic_close" width={20} height={20} />
          </GlimraPressable>
        </View>
      </View>
    </GlimraModal>
  );
}

/**
 * The close button lies over the content and reaches down to 12 + 44 = 56. Without a picture the
 * words would start beneath it, so `belowClose` raises their top padding from 20 to 60. A change
 * to the button's size or offset needs the same change there. The card's `overflow: 'hidden'`
 * clips the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: '#0009',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '100%',
    borderRadius: 24,
    overflow: 'hidden',
    backgroundColor: colors.neutral100,
  },
  picture: { width: '100%', aspectRatio: 16 / 9 },
  words: { gap: 8, padding: 20 },
  belowClose: { paddingTop: 60 },
  title: { fontSize: 20 },
  text: { fontSize: 15, lineHeight: 22, textTransform: 'none', color: secondaryText },
  button: {
    minHeight: 52,
    marginTop: 12,
    padding: 12,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
  },
  close: {
    position: 'absolute',
    top: 12,
    end: 12,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.neutral100,
  },
});
