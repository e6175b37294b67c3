/*
 * Small stateless pieces from which posts are put together: a line, the hashtags, a heading and a
 * header for the kind of post. `hashtagsOf` builds the tags as separate texts, so a post can set
 * them into its own text or let `Hashtags` lay them out.
 */
import { StyleSheet, View } from 'react-native';
import type { MediaItem } from '../media/media-item';
import { GlimraImage } from './GlimraImage';
import { GlimraText } from './GlimraText';
import { colors, getTagColor, readable, secondaryText } from './tokens';

export const Separator = () => <View style={styles.separator} />;

/** The tags as pieces of a running text. */
export const hashtagsOf = (tags: string[], before = '') =>
  [...new Set(tags)].map(tag => (
    <GlimraText
      key={tag}
      text={`${before}#${tag} `}
      typography="tag"
      style={{ color: readable(getTagColor(tag)) }}
    />
  ));

/**
 * As flex items the tags wrap as wholes. A repeated tag is drawn once, since `hashtagsOf` uses the
 * tag as its key.
 */
export const Hashtags = ({ tags }: { tags: string[] }) => <View style={styles.tags}>{hashtagsOf(tags)}</View>;

/** The title, and the description where there is one. */
export const Heading = ({ content }: Pick<MediaItem, 'content'>) => (
  <View style={styles.heading}>
    <GlimraText text={content.title} typography="subHead900" />
    {content.description && (
      <GlimraText text={content.description} typography="caption800" style={styles.description} />
    )}
  </View>
);

/** Says which kind of post follows. */
export const KindHeader = ({ icon, label }: { icon: string; label: string }) => (
  <>
    <View style={styles.kind}>
      <GlimraImage icon={icon} width={24} height={24} tintColor={colors.neutral1000} />
      <GlimraText text={label} typography="tag" />
    </View>
    <Separator />
  </>
);

/**
 * The description's colour replaces the default of `GlimraText`, which puts the caller's style
 * after its own.
 */
const styles = StyleSheet.create({
  separator: { height: 1, backgroundColor: colors.neutral300 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6 },
  heading: { gap: 4 },
  description: { lineHeight: 18, color: secondaryText },
  kind: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
