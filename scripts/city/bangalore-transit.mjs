// The drawn city's public transport: its railways, and the corridors that its buses run along.

/**
 * Stations as [code, name, latitude, longitude], and `true` for one underground.
 * Lines meet where they share a code.
 */
// biome-ignore format: a line reads like its map
export const RAIL_LINES = [
  { code: 'PURPLE', name: 'Purple', colour: '#7B2C8F', vehicleType: 'METRO', stations: [
    ['KGR', 'Kengeri', 12.9125, 77.4865], ['PTG', 'Pattanagere', 12.9243, 77.4983], ['JNB', 'Jnanabharathi', 12.9335, 77.5135],
    ['NYH', 'Nayandahalli', 12.9425, 77.5255], ['MYR', 'Mysore Road', 12.9498, 77.5335], ['ATG', 'Attiguppe', 12.9619, 77.5356],
    ['VJN', 'Vijayanagar', 12.9709, 77.5394], ['MGD', 'Magadi Road', 12.9756, 77.5554], ['CRS', 'City Railway Station', 12.9759, 77.5654, true],
    ['MJC', 'Majestic', 12.9757, 77.5728, true], ['CCL', 'Central College', 12.9751, 77.5842, true], ['VDS', 'Vidhana Soudha', 12.9787, 77.5916, true],
    ['CBP', 'Cubbon Park', 12.9799, 77.5975, true], ['MGR', 'MG Road', 12.9748, 77.6082], ['TTY', 'Trinity', 12.9726, 77.6175],
    ['HLS', 'Halasuru', 12.9764, 77.6267], ['IDN', 'Indiranagar', 12.9783, 77.6386], ['SVR', 'Swami Vivekananda Road', 12.9859, 77.6449],
    ['BYP', 'Baiyappanahalli', 12.9907, 77.6524], ['BNH', 'Benniganahalli', 12.9965, 77.6663], ['KRP', 'Krishnarajapuram', 12.9999, 77.6777],
    ['MDP', 'Mahadevapura', 12.9946, 77.6927], ['HDI', 'Hoodi', 12.9888, 77.7113], ['NLH', 'Nallurhalli', 12.9796, 77.7249],
    ['TPK', 'Tech Park', 12.9856, 77.7377], ['WFD', 'Whitefield', 12.9937, 77.7549],
  ] },
  { code: 'GREEN', name: 'Green', colour: '#258834', vehicleType: 'METRO', stations: [
    ['NGS', 'Nagasandra', 13.0479, 77.5001], ['DSH', 'Dasarahalli', 13.0413, 77.5125], ['PNY', 'Peenya', 13.0305, 77.5323],
    ['YPR', 'Yeshwanthpur', 13.0232, 77.5489], ['MLK', 'Mahalakshmi', 13.0101, 77.5528], ['RJN', 'Rajajinagar', 13.0005, 77.5527],
    ['SRP', 'Srirampura', 12.9965, 77.5633], ['SPG', 'Sampige Road', 12.9895, 77.5707], ['MJC', 'Majestic', 12.9757, 77.5728, true],
    ['CKP', 'Chickpet', 12.9679, 77.5741, true], ['CMK', 'City Market', 12.9609, 77.5751, true], ['NCL', 'National College', 12.9525, 77.5747],
    ['LBG', 'Lalbagh', 12.9465, 77.5795], ['SEC', 'South End Circle', 12.9383, 77.5818], ['JYN', 'Jayanagar', 12.9295, 77.5826],
    ['RVR', 'RV Road', 12.9216, 77.5812], ['BSK', 'Banashankari', 12.9152, 77.5741], ['JPN', 'JP Nagar', 12.9074, 77.5726],
    ['YLC', 'Yelachenahalli', 12.896, 77.5675], ['KNK', 'Konanakunte Cross', 12.886, 77.5612], ['TGP', 'Thalaghattapura', 12.8694, 77.5504],
  ] },
  { code: 'YELLOW', name: 'Yellow', colour: '#E0A800', vehicleType: 'METRO', stations: [
    ['RVR', 'RV Road', 12.9216, 77.5812], ['RGD', 'Ragigudda', 12.9175, 77.5893], ['JDH', 'Jayadeva Hospital', 12.9168, 77.5995],
    ['BTM', 'BTM Layout', 12.9166, 77.6091], ['SKB', 'Silk Board', 12.9162, 77.6212], ['BMH', 'Bommanahalli', 12.9045, 77.6258],
    ['KDG', 'Kudlu Gate', 12.8899, 77.6368], ['SGS', 'Singasandra', 12.8807, 77.6444], ['HSA', 'Hosa Road', 12.8708, 77.6519],
    ['KPA', 'Konappana Agrahara', 12.8525, 77.6605], ['ELC', 'Electronic City', 12.8385, 77.6715], ['HBG', 'Hebbagodi', 12.8265, 77.6803],
  ] },
  { code: 'S1', name: 'S1', colour: '#1F67CB', vehicleType: 'SUBWAY', stations: [
    ['KGI', 'Kengeri', 12.9102, 77.4848], ['NYHL', 'Nayandahalli', 12.9402, 77.5272], ['KDV', 'Krishnadevaraya', 12.9642, 77.5465],
    ['BCY', 'Bangalore City', 12.9781, 77.5697], ['BNC', 'Cantonment', 12.9917, 77.5991], ['BNE', 'Bangalore East', 13.001, 77.618],
    ['BYPL', 'Baiyappanahalli', 12.9932, 77.652], ['KJM', 'Krishnarajapuram', 13.0018, 77.6762], ['HDIH', 'Hoodi Halt', 12.9955, 77.7205],
    ['WHF', 'Whitefield', 12.9962, 77.7562],
  ] },
  { code: 'S2', name: 'S2', colour: '#C2410C', vehicleType: 'SUBWAY', stations: [
    ['BCY', 'Bangalore City', 12.9781, 77.5697], ['MWM', 'Malleshwaram', 13.0021, 77.5623], ['YPJ', 'Yeshwanthpur', 13.0245, 77.5512],
    ['LOG', 'Lottegollahalli', 13.0415, 77.5655], ['HEB', 'Hebbal', 13.0385, 77.5985], ['BAW', 'Banaswadi', 13.0085, 77.6345],
    ['BYPL', 'Baiyappanahalli', 12.9932, 77.652], ['MTH', 'Marathahalli', 12.9575, 77.7035], ['CRL', 'Carmelaram', 12.9075, 77.7045],
    ['HLE', 'Heelalige', 12.8425, 77.6985],
  ] },
];

/**
 * Bus stops at places that aren't the middle of a quarter. Each quarter that a bus
 * passes has a stop of its name.
 */
// biome-ignore format: a line each
export const BUS_HUBS = [
  ['MG Road Metro', 12.9749, 77.6068], ['Brigade Road', 12.9698, 77.6078], ['Cricket Stadium', 12.9788, 77.5996],
  ['Vidhana Soudha', 12.9797, 77.5915], ['Commercial Street', 12.9832, 77.6027], ['Town Hall', 12.9668, 77.5915],
  ['City Market', 12.9622, 77.5755], ['Richmond Circle', 12.9642, 77.5978], ['Lalbagh Gate', 12.9545, 77.5822],
  ['Silk Board', 12.9172, 77.6228], ['Tech Park', 12.9858, 77.7355], ['Bangalore Palace', 12.9985, 77.5862],
  ['Institute of Science', 13.0185, 77.5625], ['Airport Terminal 2', 13.203, 77.7115], ['Halasuru', 12.9768, 77.6268],
  ['General Hospital', 12.9265, 77.5998], ['Tin Factory', 12.9985, 77.6705], ['Nagavara', 13.0412, 77.6205],
  ['Hesaraghatta Cross', 13.0745, 77.5065], ['Bannerghatta', 12.8305, 77.5815], ['Dommasandra', 12.8875, 77.7485],
  ['Ulsoor Lake', 12.9835, 77.6145], ['Thalaghattapura', 12.859, 77.543], ['Avalahalli', 13.0355, 77.754], ['Machohalli', 12.985, 77.4835],
];

/** [the hubs and quarters that a corridor runs through, its routes by number with their tiers] */
// biome-ignore format: a line each
export const BUS_CORRIDORS = [
  ['Majestic, Vidhana Soudha, MG Road Metro, MG Road, Domlur, Marathahalli, Whitefield, Kadugodi', { '335E': 'ORDINARY', 'V-335E': 'AC', '335X': 'EXPRESS', 'P-1': 'PREMIUM' }],
  ['Shivajinagar, MG Road Metro, MG Road, Domlur, Koramangala, Silk Board, BTM Layout, Banashankari', { 201: 'ORDINARY', 'V-201': 'AC', '201G': 'NON_AC' }],
  ['Majestic, Vidhana Soudha, MG Road Metro, Halasuru, Indiranagar, Tin Factory, Krishnarajapuram, Avalahalli', { 314: 'ORDINARY', 'V-314': 'AC' }],
  ['Hebbal, Nagavara, Tin Factory, Marathahalli, Bellandur, Silk Board', { '500D': 'ORDINARY', 'V-500D': 'AC', '500X': 'EXPRESS' }],
  ['Banashankari, BTM Layout, Silk Board, Bellandur, Marathahalli, Brookefield, Tech Park', { '500C': 'ORDINARY', 'V-500CA-EXT': 'AC', 'P-2': 'PREMIUM' }],
  ['Majestic, Town Hall, Richmond Circle, Silk Board, Singasandra, Electronic City', { '356C': 'ORDINARY', 'V-356': 'AC', '356X': 'EXPRESS' }],
  ['MG Road, MG Road Metro, Vidhana Soudha, Bangalore Palace, Hebbal, Yelahanka', { 298: 'ORDINARY' }],
  ['MG Road, MG Road Metro, Shivajinagar, Frazer Town, Hennur, Bagalur, Airport, Airport Terminal 2', { 'KIA-4': 'EXECUTIVE' }],
  ['HSR Layout, Bellandur, Marathahalli, Tin Factory, Hennur, Bagalur, Airport, Airport Terminal 2', { 'KIA-8': 'EXECUTIVE' }],
  ['Majestic, Bangalore Palace, Hebbal, Yelahanka, Chikkajala, Devanahalli', { '298M': 'ORDINARY', 'V-298': 'AC' }],
  ['Shivajinagar, MG Road Metro, Brigade Road, Richmond Circle, Lalbagh Gate, Jayanagar, JP Nagar, Arekere', { 13: 'ORDINARY', '13S': 'SPECIAL' }],
  ['Cricket Stadium, MG Road Metro, Brigade Road, Wilson Garden, Koramangala, HSR Layout, Kudlu', { 'G-2': 'ORDINARY', 'V-2': 'AC' }],
  ['Majestic, Richmond Circle, General Hospital, Arekere, Gottigere, Bannerghatta', { 365: 'ORDINARY', 'V-365': 'AC' }],
  ['City Market, Basavanagudi, Konanakunte, Thalaghattapura', { 211: 'ORDINARY', '211N': 'NON_AC' }],
  ['Majestic, City Market, Rajarajeshwari Nagar, Kengeri', { 222: 'ORDINARY', '222X': 'EXPRESS' }],
  ['Shivajinagar, Majestic, Kamakshipalya, Machohalli', { 240: 'ORDINARY' }],
  ['Majestic, Malleshwaram, Institute of Science, Yeshwanthpur, Peenya, Hesaraghatta Cross', { 250: 'ORDINARY', 'V-250': 'AC' }],
  ['Banashankari, Girinagar, Nagarbhavi, Laggere, Jalahalli, Hebbal', { 501: 'ORDINARY', '501N': 'NON_AC' }],
  ['Kengeri, Nagarbhavi, Vijayanagar, Rajajinagar, Yeshwanthpur, Vidyaranyapura, Yelahanka', { 401: 'ORDINARY', '401S': 'SPECIAL' }],
  ['City Market, Richmond Circle, Shivajinagar, Frazer Town, Nagavara, Thanisandra, Yelahanka', { 290: 'ORDINARY' }],
  ['Majestic, Commercial Street, Frazer Town, Kalyan Nagar, Kothanur, Bagalur', { 293: 'ORDINARY', '293N': 'NON_AC' }],
  ['Shivajinagar, Ulsoor Lake, Frazer Town, Banaswadi, Ramamurthy Nagar, Krishnarajapuram, Hoodi, Tech Park', { 302: 'ORDINARY' }],
  ['City Market, Wilson Garden, Koramangala, Sarjapur Road, Dommasandra', { 342: 'ORDINARY', 'V-342': 'AC' }],
  ['Tin Factory, Mahadevapura, Hoodi, Tech Park, Whitefield, Varthur, Dommasandra', { 328: 'ORDINARY' }],
  ['Silk Board, Bellandur, Panathur, Varthur, Whitefield', { 323: 'ORDINARY' }],
  ['Jayanagar, BTM Layout, Bommanahalli, Begur, Electronic City, Hebbagodi', { 343: 'ORDINARY', '343S': 'SPECIAL' }],
  ['Electronic City, Sarjapur Road, Marathahalli, Brookefield', { 600: 'ORDINARY' }],
  ['Vijayanagar, Girinagar, Jayanagar, Koramangala, Ejipura, Indiranagar, CV Raman Nagar', { 'K-1': 'ORDINARY', 'V-K1': 'AC' }],
  ['Rajajinagar, Malleshwaram, Sadashivanagar, RT Nagar, Sahakara Nagar, Jakkur', { 'K-3': 'ORDINARY' }],
  ['Basavanagudi, City Market, Majestic, Sadashivanagar, Institute of Science, Jalahalli', { 'K-5': 'ORDINARY' }],
  ['Kengeri, Thalaghattapura, Gottigere, Electronic City', { 378: 'EXPRESS', '378A': 'ORDINARY' }],
  ['MG Road Metro, MG Road, Domlur, Murugeshpalya, Marathahalli, Bellandur', { 'SH-1': 'SHUTTLE' }],
  ['MG Road Metro, Brigade Road, Koramangala, HSR Layout', { 'MF-5': 'SHUTTLE' }],
  ['Frazer Town, Hennur, Bagalur, Airport, Airport Terminal 2', { 'KIA-9': 'AC' }],
  ['Hebbal, Yelahanka, Chikkajala, Devanahalli', { '298N': 'NON_AC' }],
];
