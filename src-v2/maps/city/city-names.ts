import { cityPlace } from './city-place';

/** The drawing's best known names. Every other city calls these places after its own, in the same order. */
const drawnNames = [
  ...['Shivajinagar', 'MG Road', 'Majestic', 'Koramangala', 'Whitefield', 'Indiranagar', 'Jayanagar'],
  ...['Hebbal', 'Marathahalli', 'Cubbon Park', 'Devanahalli', 'Kempegowda', 'Bangalore'],
];

// biome-ignore format: a line each
const namesByCity: Partial<Record<string, string>> = {
  amsterdam: 'Nieuwmarkt,Rokin,Westerpark,Oud-Zuid,IJburg,Oostpoort,Rivierenbuurt,Noord,Zeeburg,Vondelpark,Schiphol,Schiphol,Amsterdam',
  bhubaneswar: 'Unit 1,Janpath,Master Canteen,Old Town,Rasulgarh,Laxmisagar,Khandagiri,Patia,Mancheswar,Ekamra Park,Airport Area,Biju Patnaik,Bhubaneswar',
  chennai: 'Triplicane,Anna Salai,Egmore,Mylapore,Velachery,Nungambakkam,T Nagar,Perambur,Guindy,Marina Park,Meenambakkam,Chennai,Chennai',
  delhi: 'Connaught Place,Janpath,Paharganj,Lajpat Nagar,Mayur Vihar,Laxmi Nagar,Hauz Khas,Civil Lines,Preet Vihar,Lodhi Garden,Aerocity,Indira Gandhi,Delhi',
  helsinki: 'Kluuvi,Kamppi,Töölö,Kaivopuisto,Vuosaari,Kulosaari,Punavuori,Pasila,Itäkeskus,Esplanadi,Vantaa,Helsinki,Helsinki',
  hyderabad: 'Abids,Basheerbagh,Nampally,Charminar,Uppal,Tarnaka,Mehdipatnam,Begumpet,Habsiguda,Lumbini Park,Shamshabad,Rajiv Gandhi,Hyderabad',
  kochi: 'Ernakulam,Marine Drive,Fort Kochi,Thevara,Kakkanad,Palarivattom,Panampilly Nagar,Edappally,Vennala,Subhash Park,Nedumbassery,Cochin,Kochi',
  kolkata: 'Esplanade,Park Street,Howrah,Ballygunge,New Town,Entally,Bhowanipore,Shyambazar,Salt Lake,Maidan,Dum Dum,Subhas Chandra Bose,Kolkata',
  shillong: 'Police Bazar,Laitumkhrah,Mawkhar,Laban,Mawlai,Nongthymmai,Rynjah,Polo,Nongrim Hills,Lady Hydari Park,Umroi,Shillong,Shillong',
};

const anyDrawnName = new RegExp(drawnNames.join('|'), 'g');

/** A name of the drawing as the city that it lies over has it. */
export function localName(name: string): string {
  const names = namesByCity[cityPlace.get().city ?? '']?.split(',');
  return names ? name.replace(anyDrawnName, drawn => names[drawnNames.indexOf(drawn)] ?? drawn) : name;
}

const abroad = ['amsterdam', 'helsinki'];

/**
 * India's cities share what has no name of its own. Abroad it would sound wrong, and is left without a name.
 */
export function nameOnMap(name: string): string {
  const local = localName(name);
  return local === name && abroad.includes(cityPlace.get().city ?? '') ? '' : local;
}
