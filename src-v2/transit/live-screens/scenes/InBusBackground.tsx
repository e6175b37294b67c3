/*
 * Fills the background behind a rider who waits for a bus. A configured clip is played if there is
 * one, and a drawn stop with its name, a shelter and the arriving bus covers the other cases.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { SlideInLeft } from 'react-native-reanimated';
import Svg, { Rect } from 'react-native-svg';
import { VIDEO_ASSETS } from '@/config/video-assets';
import { Text } from '@/design/text/Text';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { Street } from './Street';

interface InBusBackgroundProps {
  stopName: string;
  isBusHere: boolean;
}

/**
 * The shelter's posts run from 12 to 130, so they start behind the roof, which is 14 high, and end
 * at the ground with the bench legs. The bus is mounted only while isBusHere is true, so it slides
 * in anew each time that turns true. Its absolute position keeps the shelter from moving.
 */
const BusStop = ({ stopName, isBusHere }: InBusBackgroundProps) => (
  <Street groundColor="#8A93A3">
    <View
      style={{
        maxWidth: 260,
        paddingHorizontal: 16,
        paddingVertical: 8,
        borderRadius: 10,
        backgroundColor: '#FFDF6A',
      }}
    >
      <Text textWithoutTranslation={stopName} type="callout" numberOfLines={1} style={{ color: '#14171F' }} />
    </View>
    <Svg width={260} height={130} viewBox="0 0 260 130">
      <Rect x={20} y={10} width={220} height={96} fill="#FFFFFF" opacity={0.55} />
      <Rect x={0} y={0} width={260} height={14} rx={7} fill="#1F2D3D" />
      {[16, 127, 238].map(x => (
        <Rect key={x} x={x} y={12} width={6} height={118} fill="#44546A" />
      ))}
      <Rect x={44} y={92} width={172} height={8} rx={4} fill="#E08A00" />
      {[60, 194].map(x => (
        <Rect key={x} x={x} y={100} width={6} height={30} fill="#44546A" />
      ))}
    </Svg>
    {isBusHere && (
      <Animated.View
        entering={SlideInLeft.duration(900)}
        style={{ position: 'absolute', left: -70, bottom: 8 }}
      >
        <VehiclePicture name="bus" width={280} />
      </Animated.View>
    )}
  </Street>
);

/** The bus stop at which the rider waits: the operator's clip, else a drawing. */
export function InBusBackground(props: InBusBackgroundProps) {
  const { videoUrl } = VIDEO_ASSETS.BUS_STOP;
  // One drawing serves three cases: no clip, a clip still buffering and a clip that can't be
  // played.
  const drawn = <BusStop {...props} />;
  if (!videoUrl) return drawn;
  // The stop's name and the bus's arrival reach only the drawing, not the clip.
  return (
    <VideoPlayer
      autoPlay
      muted
      disableFocus
      source={{ uri: videoUrl }}
      resizeMode="cover"
      preventsDisplaySleepDuringVideoPlayback={false}
      containerStyle={StyleSheet.absoluteFill}
      style={StyleSheet.absoluteFill}
      bufferingElement={drawn}
      fallbackElement={drawn}
    />
  );
}
