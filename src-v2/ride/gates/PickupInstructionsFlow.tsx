/*
 * Shows the numbered steps, each with a picture, that lead a rider on foot to a pickup point.
 * Where gates are given, a row of tags chooses between them, and the chosen gate decides the
 * steps, the name on the footer button and where that button leads. The footer either starts a
 * ride search from the gate or opens walking directions outside the app, depending on
 * `showBooking`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { logger } from '@/app/log/logger';
import { selectUserProfileLanguage } from '@/app/rider/user-selectors';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { getGoogleMapsURL } from '@/config/shared-constants';
import { Button } from '@/design/button/Button';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Image } from '@/design/pictures/Image';
import { Screen } from '@/design/screen/Screen';
import { Tag } from '@/design/selection/Tag';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import type { PickupInstruction } from '../pickup-instructions';
import { gatesWithSteps, searchFromGate } from './gate-directions';
import { gateTexts as texts } from './gate-texts';

function InstructionCard({ image, title, index }: PickupInstruction & { index: number }) {
  const t = useTranslate();
  const theme = useTheme();
  // Each card tracks its own picture. The flow keys cards by title and image, so a step that
  // differs after a change of gate gets a new card, which starts with its spinner again.
  const [isLoading, setIsLoading] = useState(true);
  return (
    <View style={theme.style('gap-3')}>
      <View style={theme.style('h-[250px] rounded-3xl bg-fill overflow-hidden justify-center')}>
        {isLoading && <ActivityIndicator size="large" color={theme.muted} />}
        <Image
          image={image}
          accessibilityLabel={t(texts.InstructionImage)}
          onLoadEnd={() => setIsLoading(false)}
          style={StyleSheet.absoluteFill}
        />
      </View>
      <Text textWithoutTranslation={`${index + 1}. ${title}`} type="subhead-1" />
    </View>
  );
}

/** The walk to a gate of an airport or a station, step by step. It ends in the maps app, or in a ride from there. */
export function PickupInstructionsFlow(props: ScreenProps<'pickupInstructions'>) {
  const { instructions, openMapsUri, showBooking, gatesData = [], selectedGateId } = props;
  const theme = useTheme();
  const here = useAppSelector(({ session }) => session.currentLocation);
  const gates = gatesWithSteps(gatesData, here, useAppSelector(selectUserProfileLanguage));
  // The prop sets only the first choice. If it changes while the screen is open, the gate that the
  // rider sees stays.
  const [gateId, setGateId] = useState(selectedGateId);
  // An unknown or absent id falls back to the first gate, and without gates to an empty object.
  // `instructions` stand in when there is no gate or its steps are undefined; an empty list of
  // steps would be kept as it is.
  const { gate, steps = instructions } = gates.find(each => each.gate.id === gateId) ?? gates[0] ?? {};

  const openMaps = () => {
    // Without a gate there is no point, and `openMapsUri` is opened instead. The area comes from
    // where the rider is now, not from the gate.
    const point = gate && {
      lat: gate.point.lat,
      lng: gate.point.lon,
      address: gate.address ?? '',
      area: here?.addressComponents?.area ?? '',
    };
    // Opening can fail, for example when nothing on the phone handles the address. The failure is
    // logged and the rider stays on this screen.
    openOutside(point ? getGoogleMapsURL(point, [], 'walking') : openMapsUri).catch(error =>
      logger.error('The maps app did not open:', error),
    );
  };
  // One id serves both as the test id and as the event name, so changing it affects the tests and
  // the events alike.
  const buttonId = showBooking ? 'pickup_view_book_ride' : 'pickup_view_on_maps';
  const footer = (
    <Button
      textKey={showBooking ? texts.BookRideFrom : texts.ViewOnGoogleMaps}
      args={[gate?.name ?? '']}
      numberOfLines={2}
      testID={buttonId}
      eventName={buttonId}
      onPress={showBooking ? () => searchFromGate(gate, here) : openMaps}
    />
  );
  // A tag is marked by comparing with the gate in use, not with `gateId`, so the first gate is
  // marked as well when it was chosen only as the fallback.
  return (
    <Screen titleKey={texts.WalkingDirectionToPickup} footer={footer}>
      <View style={theme.style('gap-5')}>
        {gates.length > 0 && (
          <ScrollView
            horizontal
            accessibilityRole="radiogroup"
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={theme.style('gap-2')}
          >
            {gates.map(({ gate: { id, name } }) => (
              <Tag
                key={id}
                type="primary"
                accessibilityRole="radio"
                text={name}
                selected={id === gate?.id}
                testID={`pickup_gate_${id}`}
                eventName="pickup_gate"
                eventProps={{ id }}
                onPress={() => setGateId(id)}
              />
            ))}
          </ScrollView>
        )}
        {steps.map((step, index) => (
          <InstructionCard key={step.title + step.image} {...step} index={index} />
        ))}
      </View>
    </Screen>
  );
}
