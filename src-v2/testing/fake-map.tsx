import {
  Component,
  createContext,
  type PropsWithChildren,
  type Ref,
  use,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from 'react';
import { View } from 'react-native';
import type { Camera, LatLng, MapMarkerProps, MapPolylineProps, MapViewProps } from 'react-native-maps';

// Stands in for react-native-maps as it is on Android: late, and with a memory of its own for what is drawn.

const READY_MS = 100;
/** How long after the camera has come to rest a busy app hears of it. */
const LATE_MS = 100;
const size = { width: 412, height: 915 };

/**
 * A pin, a line or an area on Google's map. When the map is uncovered, a pin comes back as it was set last,
 * the others as they were first made.
 */
interface Feature {
  kind: 'pin' | 'line' | 'area';
  isOnMap: boolean;
  /** What React Native has set. */
  props: MapMarkerProps | MapPolylineProps | object;
  made?: Feature['props'];
  shown?: Feature['props'];
  /** How often a pin's content has been copied. */
  copies: number;
}

function createGoogleMap() {
  const features = new Set<Feature>();
  let isCovered = false;
  // Covered before it was ready, it draws nothing any more.
  let isLost = false;
  const show = (feature: Feature) => {
    feature.isOnMap = true;
    feature.made ??= feature.props;
    feature.shown = feature.kind === 'pin' ? feature.props : feature.made;
  };
  return {
    features,
    isCovered: () => isCovered,
    add(feature: Feature) {
      features.add(feature);
      if (!isCovered && !isLost) show(feature);
    },
    change(feature: Feature, props: Feature['props']) {
      feature.props = props;
      if (feature.isOnMap && !isCovered) feature.shown = props;
    },
    cover(isReady: boolean) {
      isCovered = true;
      isLost ||= !isReady;
    },
    uncover() {
      isCovered = false;
      if (!isLost) features.forEach(show);
    },
  };
}

type GoogleMap = ReturnType<typeof createGoogleMap>;
const GoogleMapContext = createContext<GoogleMap | undefined>(undefined);

function useFeature(kind: Feature['kind'], props: Feature['props']) {
  const map = use(GoogleMapContext);
  const [feature] = useState<Feature>(() => ({ kind, props, isOnMap: false, copies: 0 }));
  useLayoutEffect(() => {
    map?.add(feature);
    return () => void map?.features.delete(feature);
  }, [map, feature]);
  const wanted = JSON.stringify(props);
  useLayoutEffect(() => map?.change(feature, JSON.parse(wanted)), [map, feature, wanted]);
  return { map, feature };
}

function Marker({ coordinate, opacity, children, ref }: MapMarkerProps & { ref?: Ref<object> }) {
  const { map, feature } = useFeature('pin', { coordinate, opacity });
  useImperativeHandle(ref, () => ({
    setCoordinates: (place: LatLng) => map?.change(feature, { ...feature.props, coordinate: place }),
    animateMarkerToCoordinate(place: LatLng) {
      if (!feature.isOnMap) throw new Error('Crash: the marker was added while the map was covered');
      feature.shown = { ...feature.shown, coordinate: place };
    },
    redraw() {
      feature.copies++;
    },
  }));
  return <View>{children}</View>;
}

function Polyline({ coordinates, strokeColor }: MapPolylineProps) {
  useFeature('line', { coordinates, strokeColor });
  return null;
}

function Polygon(props: object) {
  useFeature('area', props);
  return null;
}

const Circle = Polygon;

/** The maps that are drawn, the uppermost last. */
const maps: MapView[] = [];
/** Each map that the package has had Google make and not yet destroy. */
let inMemory = 0;

class MapView extends Component<PropsWithChildren<MapViewProps>, { isReady: boolean }> {
  override state = { isReady: false };
  readonly google = createGoogleMap();
  private camera = { ...this.props.initialCamera } as Camera;
  private move?: { to: Camera; timer: ReturnType<typeof setTimeout> };
  private starting?: ReturnType<typeof setTimeout>;

  override componentDidMount() {
    maps.push(this);
    inMemory++;
    this.starting = setTimeout(() => {
      this.props.onLayout?.({ nativeEvent: { layout: { x: 0, y: 0, ...size } } } as never);
      this.setState({ isReady: true }, () => {
        this.props.onMapReady?.();
        if (!this.move) this.rest();
      });
    }, READY_MS);
  }

  override componentWillUnmount() {
    maps.splice(maps.indexOf(this), 1);
    inMemory--;
    clearTimeout(this.starting);
    clearTimeout(this.move?.timer);
  }

  /** New padding moves the map's middle at once, and so ends a camera movement that is under way. */
  override componentDidUpdate({ mapPadding }: MapViewProps) {
    if (JSON.stringify(mapPadding) === JSON.stringify(this.props.mapPadding) || !this.move) return;
    clearTimeout(this.move.timer);
    this.move.timer = setTimeout(this.rest, LATE_MS);
    this.move.to = this.camera;
  }

  getCamera = async () => this.camera;
  takeSnapshot = async () => 'file:///map.png';
  setCamera = (camera: Partial<Camera>) => this.go(camera, 0);
  animateCamera = (camera: Partial<Camera>, { duration = 0 } = {}) => this.go(camera, duration || 500);

  private go(camera: Partial<Camera>, duration: number) {
    if (this.google.isCovered()) return;
    clearTimeout(this.move?.timer);
    this.props.onRegionChangeStart?.({} as never, { isGesture: false });
    this.move = { to: { ...this.camera, ...camera }, timer: setTimeout(this.rest, duration) };
  }

  /** The rider's finger moves the map. */
  drag(camera: Partial<Camera>) {
    clearTimeout(this.move?.timer);
    this.props.onRegionChangeStart?.({} as never, { isGesture: true });
    this.move = { to: { ...this.camera, ...camera }, timer: 0 as never };
    this.rest(true);
  }

  private readonly rest = (isGesture = false) => {
    this.camera = this.move?.to ?? this.camera;
    this.move = undefined;
    const longitudeDelta = (360 * size.width) / (256 * 2 ** (this.camera.zoom ?? 0));
    const region = { ...this.camera.center, longitudeDelta, latitudeDelta: longitudeDelta };
    this.props.onRegionChangeComplete?.(region, { isGesture });
  };

  /** Another screen covers the map, which then lets go of all that is drawn on it. */
  cover = () => this.google.cover(this.state.isReady);

  /** The package then has Google make another map, and forgets the one before. */
  uncover() {
    inMemory++;
    this.google.uncover();
    if (this.state.isReady) this.props.onMapReady?.();
  }

  override render() {
    return (
      <GoogleMapContext value={this.google}>
        <View>{this.state.isReady && this.props.children}</View>
      </GoogleMapContext>
    );
  }
}

const shownBy = (kind: Feature['kind']) =>
  [...(maps.at(-1)?.google.features ?? [])].filter(feature => feature.kind === kind && feature.isOnMap);

/** What the rider sees of the map in front. */
export const phoneMap = {
  camera: () => maps.at(-1)?.getCamera(),
  pins: () => shownBy('pin').map(({ shown }) => (shown as MapMarkerProps).coordinate),
  copies: () => shownBy('pin').map(({ copies }) => copies),
  lines: () => shownBy('line').map(({ shown }) => (shown as MapPolylineProps).coordinates),
  cover: () => maps.at(-1)?.cover(),
  uncover: () => maps.at(-1)?.uncover(),
  drag: (camera: Partial<Camera>) => maps.at(-1)?.drag(camera),
  inMemory: () => inMemory,
};

export const nativeMaps = {
  __esModule: true,
  default: MapView,
  Marker,
  Polyline,
  Polygon,
  Circle,
  PROVIDER_GOOGLE: 'google',
};
