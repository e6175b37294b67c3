import { setStringItem } from '@/app/storage/storage';

/** Puts the phone on a busy street of Bangalore; the centre of the city is a park. */
export function goToDemoPosition() {
  setStringItem('mock_city', 'bangalore');
  setStringItem(
    'mock_city_location',
    JSON.stringify({ lat: 12.9754, lon: 77.6066, address: 'MG Road, Bangalore' }),
  );
}
