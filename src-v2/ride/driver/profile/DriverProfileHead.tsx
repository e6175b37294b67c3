/*
 * Draws the top of the driver's profile on a coloured gradient: photo, name, the number of riders
 * who like the driver, and a row of four figures. The figures are turned into finished strings
 * before rendering, so the row only lays out pairs of label and value. The whole part is drawn
 * from the decoded profile and keeps no state.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatNumber } from '@/i18n/formats/numbers';
import { useTranslate } from '@/i18n/translate';
import { DriverPhoto } from '../DriverPhoto';
import { calculateTimeWithVR } from './driver-facts';
import type { DriverProfileRes } from './driver-profile-endpoints';
import { driverProfileTexts as texts } from './driver-profile-texts';

/**
 * The wrapper carries an image role and a translated label, so the heart has a name in the rider's
 * language and isn't just an emoji.
 */
function HeartIcon() {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      accessibilityRole="image"
      accessibilityLabel={t(texts.HeartImage)}
      style={theme.style('w-5 h-5 rounded-full bg-surface items-center justify-center')}
    >
      <Text textWithoutTranslation="❤️" style={{ fontSize: 11 }} />
    </View>
  );
}

/**
 * The colour runs from top to bottom, leaning slightly to the right: accent at the start, the
 * softer accent at 35% of the way, and the page's own colour from 80% on, so the panel has no hard
 * lower edge.
 */
function DriverProfileGradient({ children }: { children: ReactNode }) {
  const theme = useTheme();
  return (
    <LinearGradient
      colors={[theme.accent, theme.accentSoft, theme.page]}
      locations={[0, 0.35, 0.8]}
      start={{ x: 0.42, y: 0 }}
      end={{ x: 0.6, y: 1 }}
      style={theme.style('mx-4 p-3 pt-6 rounded-3xl items-center gap-2')}
    >
      {children}
    </LinearGradient>
  );
}

/** The driver's face, name and figures. */
export function DriverProfileHead({ driverData }: { driverData: DriverProfileRes }) {
  const theme = useTheme();
  const { driverName, profileImage, driverStats, onboardedAt } = driverData;
  const { avgRating, numTrips, cancellationRate, likedByRidersNum } = driverStats;
  // The unit decides the label further down: 30 months since onboarding give 2 and "years", 7
  // months give 7 and "months".
  const withUs = calculateTimeWithVR(onboardedAt);
  // Label and value of each column, in display order. Only an undefined rating becomes a dash; a
  // rating of 0 is still formatted as a number. The const assertion keeps each entry a typed pair
  // for the destructuring below. The labels also serve as React keys, so they must differ from
  // each other.
  const figures = [
    [texts.DriverStatRating, avgRating === undefined ? '–' : formatNumber(avgRating, 1)],
    [texts.DriverStatTrips, formatNumber(numTrips)],
    [withUs.unit === 'years' ? texts.DriverStatYears : texts.DriverStatMonths, formatNumber(withUs.value)],
    [texts.DriverStatCancelled, `${cancellationRate}%`],
  ] as const;
  // The likes are compared with 0 rather than tested for truth, because a bare 0 would be rendered
  // as text outside a Text, which React Native rejects. Each column is one accessible element, so
  // a screen reader reads the value together with its label.
  return (
    <DriverProfileGradient>
      <View style={theme.style('p-1 rounded-full bg-surface')}>
        <DriverPhoto
          uri={profileImage && `data:image/jpg;base64,${profileImage}`}
          name={driverName}
          size={104}
        />
      </View>
      <Text
        textWithoutTranslation={driverName}
        type="title-2"
        accessibilityRole="header"
        style={theme.style('text-center')}
      />
      {likedByRidersNum > 0 && (
        <View style={theme.style('flex-row items-center gap-2')}>
          <HeartIcon />
          <Text
            textKey={likedByRidersNum === 1 ? texts.LikedByOneRider : texts.LikedByRiders}
            args={[formatNumber(likedByRidersNum)]}
            type="body-2"
          />
        </View>
      )}
      <View style={theme.style('flex-row self-stretch mt-3 py-3 rounded-2xl bg-surface')}>
        {figures.map(([labelKey, value], i) => (
          <View
            key={labelKey}
            accessible
            style={theme.style('flex-1 items-center px-1', i > 0 && 'border-l border-line')}
          >
            <Text textWithoutTranslation={value} type="subhead-700" />
            <Text textKey={labelKey} type="body-6" tone="muted" style={theme.style('text-center')} />
          </View>
        ))}
      </View>
    </DriverProfileGradient>
  );
}
