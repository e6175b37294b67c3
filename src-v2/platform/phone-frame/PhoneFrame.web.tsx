import { type CSSProperties, Suspense, useState } from 'react';
import { isDesk } from './is-desk';
import type { PhoneFrameProps } from './PhoneFrame';

/** Read at once: the app takes a link out of the address as soon as it starts. */
const START_ADDRESS = window.location.href;

const PHONE = { width: 412, height: 915 };
const BESIDE_WIDTH = 348;
const GAP = 24;
/** From this width on, what stands beside the phone leaves it free. */
const ROOMY_WIDTH = PHONE.width + 2 * (BESIDE_WIDTH + 2 * GAP);

const desk: CSSProperties = {
  position: 'fixed',
  inset: 0,
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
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
const beside: CSSProperties = {
  position: 'absolute',
  right: GAP,
  width: BESIDE_WIDTH,
  height: '92vh',
  display: 'flex',
  flexDirection: 'column',
};
const toggle: CSSProperties = {
  alignSelf: 'flex-end',
  marginBottom: 8,
  padding: '8px 14px',
  border: 'none',
  borderRadius: 12,
  background: '#14171F',
  color: '#FFFFFF',
  font: '600 13px "PlusJakartaSans-SemiBold", sans-serif',
  cursor: 'pointer',
};

/**
 * On a wide window the phone stands in the middle. It is a window of its own, so that everything in the app
 * that asks for the size of the screen gets the phone's.
 */
export function PhoneFrame({ children, Beside }: PhoneFrameProps) {
  const [phone, setPhone] = useState<{ window: Window; loads: number }>();
  const [isBesideOpen, setIsBesideOpen] = useState(window.innerWidth >= ROOMY_WIDTH);
  if (!isDesk) return children;
  return (
    <div style={desk}>
      <iframe
        title="Phone"
        src={START_ADDRESS}
        style={phoneBody}
        allow="geolocation; camera; microphone; clipboard-read; clipboard-write; web-share"
        onLoad={({ currentTarget: { contentWindow } }) => {
          if (contentWindow) setPhone(last => ({ window: contentWindow, loads: (last?.loads ?? 0) + 1 }));
        }}
      />
      {Beside && phone && (
        <div style={isBesideOpen ? beside : { ...beside, width: 'auto' }}>
          <button type="button" style={toggle} onClick={() => setIsBesideOpen(!isBesideOpen)}>
            {isBesideOpen ? 'Hide' : 'Developer panel'}
          </button>
          {isBesideOpen && (
            <Suspense fallback={null}>
              <Beside key={phone.loads} phone={phone.window} />
            </Suspense>
          )}
        </div>
      )}
    </div>
  );
}
