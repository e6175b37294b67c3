/*
 * Asks for a screen's banners when it mounts and again when `screen` changes, and draws them as a
 * row that scrolls sideways. The raw records go through `bannerOf` into state, and the drawing
 * follows from that state. A failed request counts as an empty list, so the row disappears instead
 * of showing an error.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GlimraAPI } from '../glimra-api';
import { CachedPicture } from '../kit/CachedPicture';
import { GlimraPressable } from '../kit/GlimraPressable';
import { GlimraText } from '../kit/GlimraText';
import { colors } from '../kit/tokens';
import { fieldsOf, textOf } from '../module/answers';
import { getHost } from '../module/service';

interface Banner {
  id: string;
  title: string;
  imageUrl: string;
  link?: string;
}

/**
 * The row's gap and the snap interval share this number, so that scrolling comes to rest at the
 * start of a banner.
 */
const GAP = 12;
/** The margins, and as much of the next banner as shows that there is one. */
const ROOM_BESIDE = 64;

/**
 * Gives a list of one or none, so that `flatMap` drops a record without an id, title or picture. A
 * link may be missing: that banner shows but can't be pressed.
 */
function bannerOf(value: unknown): Banner[] {
  const banner = fieldsOf(value);
  const [id, title, imageUrl] = [textOf(banner.id), textOf(banner.title), textOf(banner.imageUrl)];
  return id && title && imageUrl ? [{ id, title, imageUrl, link: textOf(banner.link) }] : [];
}

/** The operator's banners for a screen, side by side. Without any it takes no room. */
export function GlimraBannerCarousel({ screen }: { screen?: string }) {
  const [banners, setBanners] = useState<Banner[]>([]);
  // A window of 360 gives a lone banner 328, which leaves 16 on either side. With several, each is
  // 296: after the margin of 16 and the gap of 12, 36 of the next one shows.
  const width = useWindowDimensions().width - (banners.length > 1 ? ROOM_BESIDE : 32);
  useEffect(() => {
    // An answer that comes after unmounting, or for an earlier `screen`, must not replace the
    // present banners.
    let isWanted = true;
    const show = (found: unknown[]) => isWanted && setBanners(found.flatMap(bannerOf));
    GlimraAPI.getBanners(show, () => show([]), screen);
    return () => {
      isWanted = false;
    };
  }, [screen]);
  if (banners.length === 0) return null;

  return (
    <ScrollView
      horizontal
      tabIndex={0}
      snapToInterval={width + GAP}
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {banners.map(({ id, title, imageUrl, link }) => (
        <GlimraPressable
          key={id}
          tag="banner-press"
          eventProps={{ banner_id: id }}
          disabled={!link}
          onPress={() => link && getHost().openLink(link)}
          style={[styles.banner, { width }]}
        >
          <CachedPicture mediaId={`banner-${id}`} url={imageUrl} style={styles.picture} />
          <View style={styles.caption}>
            <GlimraText text={title} typography="body800" numberOfLines={2} style={styles.title} />
          </View>
        </GlimraPressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { gap: GAP, paddingHorizontal: 16, paddingBottom: 16 },
  banner: { borderRadius: 20, overflow: 'hidden', backgroundColor: colors.neutral900 },
  picture: { width: '100%', aspectRatio: 2.4 },
  caption: { paddingHorizontal: 16, paddingVertical: 12 },
  title: { color: colors.neutral100 },
});
