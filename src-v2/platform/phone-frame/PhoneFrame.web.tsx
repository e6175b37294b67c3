import { type CSSProperties, Suspense, useState } from 'react';
import { isDesk } from './is-desk';
import type { PhoneFrameProps } from './PhoneFrame';

const PHONE = { width: 412, height: 915 };
const desk: CSSProperties = {
  position: 'fixed',
  inset: 0,
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 32,
  background: '#E9EBF0',
};
const phoneBody: CSSProperties = {
  ...PHONE,
  maxHeight: '96vh',
  border: 'none',
  borderRadius: 36,
  background: '#FFFFFF',
  boxShadow: '0 24px 64px rgba(20, 23, 31, 0.22), 0 0 0 10px #14171F',
};

/**
 * On a wide window the phone stands in the middle. It is a window of its own, so that everything in the app that asks
 * for the size of the screen gets the phone's.
 */
export function PhoneFrame({ children, Beside }: PhoneFrameProps) {
  const [phone, setPhone] = useState<{ window: Window; loads: number }>();
  if (!isDesk) return children;
  return (
    <div style={desk}>
      <iframe
        title="Phone"
        src={window.location.href}
        style={phoneBody}
        allow="geolocation; camera; microphone; clipboard-read; clipboard-write; web-share"
        onLoad={({ currentTarget: { contentWindow } }) => {
          if (contentWindow) setPhone(last => ({ window: contentWindow, loads: (last?.loads ?? 0) + 1 }));
        }}
      />
      {Beside && phone && (
        <Suspense fallback={null}>
          <Beside key={phone.loads} phone={phone.window} />
        </Suspense>
      )}
    </div>
  );
}
