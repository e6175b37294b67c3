import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { Dimensions, View } from 'react-native';

interface VisibilitySensorProps {
  children: ReactNode;
  onChange?: (isVisible: boolean) => void;
  onPercentChange: (percent: number) => void;
  /** The height that a header covers. A post that fills the rest of the window counts as whole. */
  threshold: { top: number };
  /** Ends the reports once the whole post was on screen. */
  triggerOnce?: boolean;
}

const INTERVAL_MS = 300;

function percentOnScreen(top: number, height: number, headerHeight: number) {
  const windowHeight = Dimensions.get('window').height;
  const onScreen = Math.min(top + height, windowHeight) - Math.max(top, 0);
  const whole = Math.min(height, windowHeight - headerHeight);
  return whole > 0 ? Math.max(0, Math.min(100, Math.round((onScreen / whole) * 100))) : 0;
}

/** Reports how much of its content is on screen. It measures, and so works in any list. */
export function VisibilitySensor({
  children,
  onChange,
  onPercentChange,
  threshold,
  triggerOnce,
}: VisibilitySensorProps) {
  const view = useRef<View>(null);
  const report = useEffectEvent((percent: number, before: number) => {
    if (percent > 0 !== before > 0) onChange?.(percent > 0);
    onPercentChange(percent);
  });

  useEffect(() => {
    let reported = 0;
    const timer = setInterval(() => {
      view.current?.measureInWindow((_left, top, _width, height) => {
        const percent = percentOnScreen(top, height, threshold.top);
        if (percent === reported || (triggerOnce && reported === 100)) return;
        report(percent, reported);
        reported = percent;
        if (triggerOnce && percent === 100) clearInterval(timer);
      });
    }, INTERVAL_MS);
    return () => clearInterval(timer);
  }, [threshold.top, triggerOnce]);

  return (
    <View ref={view} collapsable={false}>
      {children}
    </View>
  );
}
