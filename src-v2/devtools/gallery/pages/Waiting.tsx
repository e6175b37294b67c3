import { useState } from 'react';
import { View } from 'react-native';
import { ArraySlider } from '@/design/amount/ArraySlider';
import { Badge } from '@/design/text/Badge';
import { PlayerRow } from '@/design/voice/PlayerRow';
import { ConfirmPickupRecenterButton } from '@/places/confirm-pickup/ConfirmPickupRecenterButton';
import { LookingForRidesOverlay } from '@/ride/booking/looking/LookingForRidesOverlay';
import { RetryIcon } from '@/ride/booking/search-end/RetryIcon';
import { Specimens } from '../Specimens';

export function Waiting() {
  const [index, setIndex] = useState(1);
  const [isPlaying, setIsPlaying] = useState(false);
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
        <PlayerRow
          testID="gallery-player"
          isPlaying={isPlaying}
          time={7}
          onToggle={() => setIsPlaying(!isPlaying)}
        />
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
