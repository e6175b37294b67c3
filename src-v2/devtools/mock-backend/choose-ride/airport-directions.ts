/** A hall with a hanging sign, in place of an operator's photograph. */
function signPicture(sign: string, arrow: '↑' | '→' | '↓') {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 380 250" width="760" height="500">
<path d="M0 0h380v250H0z" fill="#E4ECF4"/><path d="M130 150h120l130 100H0z" fill="#C9D3DE"/>
<path d="M130 60h120v90H130z" fill="#BFE3F7"/><path d="M190 60v90M0 0l130 60M380 0L250 60" stroke="#FFF" stroke-width="3"/>
<path d="M190 245v-85" stroke="#14A255" stroke-width="7" stroke-linecap="round" stroke-dasharray="1 16"/>
<path d="M110 0v40M270 0v40" stroke="#6D7786" stroke-width="3"/><rect x="60" y="36" width="260" height="52" rx="8" fill="#20252E"/>
<text x="190" y="70" text-anchor="middle" font-family="sans-serif" font-size="22" font-weight="700" fill="#FFD35C">${sign} ${arrow}</text></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

const leaveTheHall = {
  title: 'Leave the baggage hall and follow the signs to the exit',
  image: signPicture('Exit', '↑'),
};

/** The way to each gate, by the gate's id. The third gate has none, to show the app without directions. */
export const airportDirections = {
  airport_t1: [
    leaveTheHall,
    {
      title: 'Turn right and cross to lane 3, opposite gate A4',
      image: signPicture('App taxis, lane 3', '→'),
    },
  ],
  airport_t2: [
    leaveTheHall,
    { title: 'Take the escalator down and walk to pillar 12', image: signPicture('Lower level', '↓') },
  ],
};

export const airportBadges = [
  {
    pickupItem: [{ text: 'Driver in', emphasisText: '5 min', variant: 'info' }],
    queueItem: [{ text: 'Fixed fare', variant: 'neutral' }],
  },
];
