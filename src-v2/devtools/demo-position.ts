import { setStringItem } from '@/app/storage/storage';

/** A busy street of Bangalore; the centre of the city is a park. */
export const DEMO_POSITION = { lat: 12.9754, lon: 77.6066 };

export function goToDemoPosition() {
  setStringItem('mock_city', 'bangalore');
  setStringItem('mock_city_location', JSON.stringify({ ...DEMO_POSITION, address: 'MG Road, Bangalore' }));
}
