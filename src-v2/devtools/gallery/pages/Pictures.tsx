/*
 * Puts pictures from different kinds of source side by side in equal boxes: by name, as a data
 * URI, from a remote address, and by a name meant to have no picture. Below them come the error
 * panel and a video player, whose address is meant to fail so that the fallback element shows.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { Image } from '@/design/pictures/Image';
import { CustomReanimatedImage } from '@/design/spare/CustomReanimatedImage';
import { ErrorComponent } from '@/design/spare/ErrorComponent';
import { BusIconSvg } from '@/design/spare/transit-icons';
import { tailwind } from '@/design/styling/utility-classes';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { Labelled } from '../Labelled';
import { Specimens } from '../Specimens';

/**
 * A yellow square of 80 by 80 held inline, so it needs no network. The `#` of the colour is
 * written as `%23`, since a bare one would start the URI's fragment and cut the drawing short.
 */
const square =
  'data:image/svg+xml,%3Csvg%20xmlns=%22http://www.w3.org/2000/svg%22%20width=%2280%22%20height=%2280%22%3E%3Crect%20width=%2280%22%20height=%2280%22%20fill=%22%23FFD506%22/%3E%3C/svg%3E';
/**
 * Serves both remote pictures and, with `.mp4` added, the video.
 */
const REMOTE = 'https://assets.rombu.example/gallery/remote.svg';
/**
 * The tint marks the extent of the box where a picture doesn't cover it.
 */
const box = { width: 96, height: 64, borderRadius: 12, backgroundColor: '#F1F2F7' };

export function Pictures() {
  // The page owns the mute state; the player gets it through `muted` and asks for a change through
  // `handleMuteToggle`. Starting muted matters on the web, where browsers commonly block autoplay
  // with sound.
  const [isMuted, setIsMuted] = useState(true);
  return (
    <>
      <Specimens title="Pictures" inRows>
        <Labelled name="drawn">
          <Image image="white_suv" style={box} />
        </Labelled>
        <Labelled name="as data">
          <Image image={square} style={box} />
        </Labelled>
        <Labelled name="from the host">
          <Image image={REMOTE} style={box} />
        </Labelled>
        <Labelled name="missing">
          <Image image="there_is_no_such_picture" style={box} />
        </Labelled>
        <Labelled name="AnimatedImage">
          <AnimatedImage image="auto_side_view" style={box} />
        </Labelled>
        <Labelled name="kept for offline">
          <CustomReanimatedImage source={{ uri: REMOTE }} cacheKey="gallery" style={box} />
        </Labelled>
      </Specimens>
      <Specimens title="Nothing there">
        <View style={tailwind.style('h-40 -mt-32 mb-16')}>
          <ErrorComponent titleTextKey="Somethingwentwrong" descriptionTextKey="NothingIsLost" />
        </View>
      </Specimens>
      <Specimens title="Video that can’t be played">
        <View style={{ height: 180 }}>
          <VideoPlayer
            source={{ uri: `${REMOTE}.mp4` }}
            autoPlay
            muted={isMuted}
            showMuteControl
            handleMuteToggle={() => setIsMuted(!isMuted)}
            fallbackElement={<BusIconSvg width={64} height={64} />}
          />
        </View>
      </Specimens>
    </>
  );
}
