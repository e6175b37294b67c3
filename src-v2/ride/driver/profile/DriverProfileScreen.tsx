/*
 * Lays out the body of a driver's profile from one decoded answer: head, the driver's own words,
 * facts, reviews and promises, from top to bottom. Reviews and promises drop out when the driver
 * has none, and so do single facts that are missing. A shimmer of similar shape is exported for
 * the time the answer is loading.
 */
import { ScrollView, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Shimmer } from '@/design/loading/Shimmer';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getLongDateParts } from '@/i18n/formats/dates';
import { useTranslate } from '@/i18n/translate';
import { AboutMe } from './AboutMe';
import { DriverProfileHead } from './DriverProfileHead';
import { DriverReviewCard } from './DriverReviewCard';
import { isVehicleTypeCab, mapFeedbackPillsToTags, truncateDriverName } from './driver-facts';
import type { DriverProfileRes, DriverReview } from './driver-profile-endpoints';
import { driverProfileTexts as texts } from './driver-profile-texts';
import { PledgeContent } from './PledgeContent';

interface DriverProfileScreenProps {
  driverData: DriverProfileRes;
  /**
   * Where this is given, it wins over the variant in the profile when the promise card chooses
   * between cab and other vehicles.
   */
  vehicleServiceType?: string;
}

function InfoRows({ driverData }: DriverProfileScreenProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { languages, homeTown, drivingSince, vehicleNum, vehicleTags, certificates, aspirations } =
    driverData;
  // Each row pairs an icon with finished words, or with a falsy value when the fact is missing.
  // Lists are tested by length, because an empty array is truthy and would leave a sentence with
  // nothing to say. Certificates need no test, as joining an empty list gives an empty string. In
  // the vehicle row the filter drops a missing number, so tags "AC" and "Quiet" alone give "AC ·
  // Quiet" with no leading separator.
  const rows: [icon: LineIconName, words: string | false | undefined][] = [
    ['globe', languages.length > 0 && t(texts.DriverSpeaks, [languages.join(', ')])],
    ['home', homeTown && t(texts.DriverIsFrom, [homeTown])],
    ['clock', !!drivingSince && t(texts.DriverSinceYear, [String(drivingSince)])],
    ['pass', [vehicleNum, ...vehicleTags].filter(Boolean).join(' · ')],
    ['check', certificates.join(', ')],
    ['star', aspirations.length > 0 && t(texts.DriverHopesTo, [aspirations.join(', ')])],
  ];
  // Rows without words are skipped here. The icon is the React key, so two rows can't share one.
  return (
    <View style={theme.style('px-5 gap-3')}>
      {rows.map(([icon, words]) =>
        words ? (
          <View key={icon} style={theme.style('flex-row items-center gap-3')}>
            <View style={theme.style('w-8 h-8 rounded-full bg-fill items-center justify-center')}>
              <LineIcon name={icon} size={16} />
            </View>
            <Text textWithoutTranslation={words} type="body-2" style={theme.style('flex-1')} />
          </View>
        ) : null,
      )}
    </View>
  );
}

/**
 * A horizontal strip of cards. Reviews carry no ID, so the key is built from name, date and text.
 * Gaps are filled before the card sees them: a missing name becomes a translated label, a missing
 * text or an unreadable date an empty string. The tab index lets keyboard users focus the strip to
 * scroll it.
 */
function Reviews({ reviews }: { reviews: readonly DriverReview[] }) {
  const t = useTranslate();
  // Without this the heading would stand above an empty strip.
  if (reviews.length === 0) return null;
  return (
    <View style={tailwind.style('gap-3')}>
      <Text
        textKey={texts.WhatRidersSay}
        type="title-3"
        accessibilityRole="header"
        style={tailwind.style('px-5')}
      />
      <ScrollView
        horizontal
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={tailwind.style('px-5 gap-3')}
      >
        {reviews.map(({ rating, riderName, tripDate, review = '', feedBackPills }) => (
          <DriverReviewCard
            key={`${riderName} ${tripDate} ${review}`}
            rating={rating}
            reviewer={riderName ?? t(texts.UnnamedReviewer)}
            date={getLongDateParts(tripDate)?.date ?? ''}
            review={review}
            tags={mapFeedbackPillsToTags(feedBackPills)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/** Who the driver is, what riders say, and what the driver promises. */
export function DriverProfileScreen({ driverData, vehicleServiceType }: DriverProfileScreenProps) {
  const { aboutMe, topReviews, pledges, driverName, vechicleVariant } = driverData;
  // Several pledges become one text with a line break between them, since the card takes a single
  // text. If neither the route nor the profile names a vehicle type, the vehicle counts as a cab.
  return (
    <View style={tailwind.style('gap-6 pb-4')}>
      <DriverProfileHead driverData={driverData} />
      <AboutMe aboutMe={aboutMe} />
      <InfoRows driverData={driverData} />
      <Reviews reviews={topReviews} />
      {pledges.length > 0 && (
        <View style={tailwind.style('px-5')}>
          <PledgeContent
            isDriverProfile
            driverName={truncateDriverName(driverName)}
            pledgeText={pledges.join('\n')}
            isCab={isVehicleTypeCab(vehicleServiceType ?? vechicleVariant)}
          />
        </View>
      )}
    </View>
  );
}

/**
 * The sizes follow the loaded head: the circle is 112 wide, which is the photo's 104 plus 4 of
 * padding on either side, and its radius is half of that.
 */
export const DriverProfileShimmer = () => (
  <View testID="state-loading" style={tailwind.style('items-center gap-4 p-5')}>
    <Shimmer width={112} height={112} borderRadius={56} />
    <Shimmer width={180} height={24} />
    <Shimmer width="100%" height={76} borderRadius={16} />
    <Shimmer width="100%" height={160} borderRadius={16} />
  </View>
);
