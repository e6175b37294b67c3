/*
 * Draws a gallery page of the controls a rider meets around a search for a ride: a tip slider, a
 * voice note player, small marks and the pieces that lie over the map. Two pieces of local state
 * make it respond to touch, the slider's index and whether the player is shown. The player gets
 * generated silence, so the page needs no recording.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ArraySlider } from '@/design/amount/ArraySlider';
import { Button } from '@/design/button/Button';
import { InlineAudioPlayer } from '@/design/spare/InlineAudioPlayer';
import { Badge } from '@/design/text/Badge';
import { ConfirmPickupRecenterButton } from '@/places/confirm-pickup/ConfirmPickupRecenterButton';
import { LookingForRidesOverlay } from '@/ride/booking/looking/LookingForRidesOverlay';
import { RetryIcon } from '@/ride/booking/search-end/RetryIcon';
import { Specimens } from '../Specimens';

/** Two seconds as a WAV file: its head, and 16,000 samples at rest. */
const silence = () =>
  btoa(atob('UklGRqQ+AABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YYA+AAA=') + '\x80'.repeat(16_000));

export function Waiting() {
  // This is a position in the slider's values, not an amount: 1 picks 10 out of [0, 10, 20, 30],
  // so the label starts as ₹10.
  const [index, setIndex] = useState(1);
  // Closing the player unmounts it and puts a button in its place; pressing that mounts a new
  // player, which starts without the old one's state.
  const [isPlayerShown, setIsPlayerShown] = useState(true);
  return (
    <>
      <Specimens title="Slider">
        <ArraySlider
          values={[0, 10, 20, 30]}
          selectedIndex={index}
          onChange={setIndex}
          transformLabel={tip => `₹${tip}`}
          accessibilityLabel="Tip"
          pointLabel={tip => `Add tip of ₹${tip}`}
        />
      </Specimens>
      <Specimens title="Voice note">
        {isPlayerShown ? (
          <InlineAudioPlayer audioBase64={silence()} onClose={() => setIsPlayerShown(false)} />
        ) : (
          <Button type="secondary" text="Open the note" onPress={() => setIsPlayerShown(true)} />
        )}
      </Specimens>
      <Specimens title="Marks" inRows>
        <Badge text="New" />
        <RetryIcon />
      </Specimens>
      <Specimens title="Over the map: the legacy layout, and recenter">
        <View style={{ height: 72 }}>
          <LookingForRidesOverlay layout="legacy" />
        </View>
        <ConfirmPickupRecenterButton />
      </Specimens>
    </>
  );
}
