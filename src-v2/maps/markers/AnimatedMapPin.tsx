/*
 * Turns one marker record into up to three map markers: the picture, a bus stop's arrival callout
 * and a text callout. The picture and the text callout are separate markers, so the handle given
 * to the parent passes moves and cancellations to both. Text comes from the record's title but can
 * be replaced through that handle without a new record. Presses go first to the map context and
 * then to the record's own callbacks.
 */
import { type Ref, use, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { Z_INDEX_DEFAULT_MARKER } from '@/config/shared-constants';
import { MapContext } from '../map-context';
import type { MapMarker } from '../scene/map-records';
import { MIDDLE } from '../scene/map-records';
import type { MarkerHandle, PinHandle } from '../scene/pin-handles';
import { AnimatedMarker } from '../surface/AnimatedMarker';
import { Callout } from './Callout';
import { BESIDE_BUS, CALLOUT_GAP } from './callout-sides';
import { PinPicture } from './PinPicture';
import { PopIn } from './PopIn';
import { isBus, pictureOf } from './pin-pictures';
import { adPictureOf, vehicleAd } from './vehicle-ad';

const DIP = { opacity: 0.4, ms: 100 };
/** Pins whose callout is the dark one of a moving vehicle. */
const darkCallouts = ['vehicle', 'pathPoint'];
/**
 * These types run the record's `onClick` when the picture itself is pressed.
 */
const pressedItself = ['nearBy', 'specialZone'];

interface AnimatedMapPinProps {
  marker: MapMarker;
  isCalloutBelow?: boolean;
  mayShowCallout?: boolean;
  ref: Ref<PinHandle>;
}

/** One marker record on the map: its picture and, above it, its callouts. */
export function AnimatedMapPin({
  marker,
  isCalloutBelow = false,
  mayShowCallout = true,
  ref,
}: AnimatedMapPinProps) {
  const { onMarkerPress } = use(MapContext);
  const pin = useRef<MarkerHandle>(null);
  const callout = useRef<MarkerHandle>(null);
  const [text, setText] = useState(marker.title);
  const [title, setTitle] = useState(marker.title);
  // Text set through the handle lasts until the record's title changes. With the title "4 min", an
  // update to "3 min" survives further renders, and a new title "2 min" replaces it. Setting state
  // during render makes React render again before the old text is shown.
  if (title !== marker.title) {
    setTitle(marker.title);
    setText(marker.title);
  }
  const [isDipped, setIsDipped] = useState(false);
  // A second press during the dip changes no state, so it does not prolong the 100 ms. The cleanup
  // stops the timer when the pin unmounts.
  useEffect(() => {
    if (!isDipped) return undefined;
    const timer = setTimeout(() => setIsDipped(false), DIP.ms);
    return () => clearTimeout(timer);
  }, [isDipped]);

  // The refs are read when a method is called, so a pin without a text callout simply skips that
  // half.
  useImperativeHandle(ref, () => ({
    moveMarker(...move) {
      pin.current?.moveMarker(...move);
      // Only the first two arguments reach the callout; anything after them concerns the picture
      // alone.
      callout.current?.moveMarker(move[0], move[1]);
    },
    // The callout is left out, so its text does not turn with the vehicle.
    rotateMarker: (...turn) => pin.current?.rotateMarker(...turn),
    cancelAnimation() {
      pin.current?.cancelAnimation();
      callout.current?.cancelAnimation();
    },
    updateText: setText,
  }));

  const { iconType: type = '', multimodalVariant, coordinate, opacity = 1, zIndex, children } = marker;
  const picture = pictureOf(marker);
  const isVehicle = isBus(multimodalVariant);
  // Only the multimodal variant 'Bus' falls back to its marker key. For other pins an empty text
  // means no text callout at all.
  const calloutText = text || (type === 'multimodal' && multimodalVariant === 'Bus' ? marker.markerKey : '');
  const anchor = picture?.anchor ?? marker.anchor;
  // Distance from the coordinate to the picture's top edge, plus the gap; `drop` is the same
  // towards the bottom. A picture 40 high with `anchor.y` 0.75 gives 30 and 10 before the gap.
  const lift = picture ? picture.height * anchor.y + CALLOUT_GAP : CALLOUT_GAP;
  const drop = (picture ? picture.height * (1 - anchor.y) : 0) + CALLOUT_GAP;
  const badge = vehicleAd.useValue();
  const ad = adPictureOf(marker, badge);

  // Other pins take presses on their callout alone.
  const answersPress =
    (pressedItself.includes(type) && marker.onClick) || (type === 'multimodal' && marker.markerOnPress);
  // The context hears of the press first, because the map reports the same press as one on itself
  // and `shouldAllowMapPress` has to be false by then.
  const press = () => {
    onMarkerPress();
    marker.displayCalloutOnPress?.();
    if (type === 'nearBy') setIsDipped(true);
    if (type === 'multimodal') marker.markerOnPress?.(marker.markerKey);
    if (pressedItself.includes(type)) marker.onClick?.();
  };
  const pops = marker.appearAnimation === 'pop';

  // A callout that may not show gets opacity 0 but stays mounted, so the handle keeps moving it
  // and it reappears in the right place. Its key changes with the side, so switching between above
  // and below mounts a new marker with the other anchor. Buses have their callout beside them and
  // therefore need no lift.
  return (
    <>
      <AnimatedMarker
        ref={pin}
        coordinate={coordinate}
        rotation={marker.rotation}
        anchor={anchor}
        zIndex={zIndex}
        opacity={isDipped ? DIP.opacity : opacity}
        flat={marker.flat}
        onPress={marker.displayCalloutOnPress || answersPress ? press : undefined}
      >
        <PopIn isOn={pops}>
          {picture && <PinPicture picture={picture} scale={marker.markerScale} ad={ad} />}
          {children && <View style={marker.style}>{children}</View>}
        </PopIn>
      </AnimatedMarker>
      {marker.showCallout && marker.busStopEtaCallout && (
        <AnimatedMarker coordinate={coordinate} anchor={{ x: 0.5, y: 1 }} zIndex={2 * Z_INDEX_DEFAULT_MARKER}>
          <View style={{ paddingBottom: lift }}>{marker.busStopEtaCallout(marker)}</View>
        </AnimatedMarker>
      )}
      {!!calloutText && (
        <AnimatedMarker
          key={String(isCalloutBelow)}
          ref={callout}
          coordinate={coordinate}
          anchor={isVehicle ? { ...MIDDLE, x: BESIDE_BUS } : { x: 0.5, y: isCalloutBelow ? 0 : 1 }}
          zIndex={zIndex + Z_INDEX_DEFAULT_MARKER}
          opacity={mayShowCallout ? opacity : 0}
          onPress={mayShowCallout && marker.onClick ? () => marker.onClick?.() : undefined}
        >
          <PopIn isOn={pops}>
            <Callout
              text={calloutText}
              isDark={darkCallouts.includes(type)}
              hasEditIcon={!!marker.showEditIcon && type !== 'vehicle'}
              hasPointer={!!marker.showCalloutPin}
              badge={marker.badgeText}
              labels={type === 'multimodal' && isVehicle ? marker.serviceSubTypes : undefined}
              prefix={marker.prefixImage}
              textProps={marker.calloutTextProps}
              lift={isVehicle ? 0 : isCalloutBelow ? drop : lift}
              isBelow={isCalloutBelow}
            />
          </PopIn>
        </AnimatedMarker>
      )}
    </>
  );
}
