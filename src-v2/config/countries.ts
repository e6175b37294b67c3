/**
 * Supplies the countries whose telephone numbers the app can take, each with its dialling code,
 * its flag and a pattern for the national number. The data is kept as compact rows, which are
 * turned into `Country` objects once, when the module loads. The flag isn't stored but worked out
 * from the two-letter code, so a new country needs only a row.
 */
export interface Country {
  code: string;
  name: string;
  dialCode: string;
  flag: string;
  /** What a whole national number looks like, without the dialling code. */
  regex: string;
}

/**
 * The distance from a capital letter to its regional indicator symbol. Unicode keeps both
 * alphabets in the same order, so one offset serves all letters.
 */
const REGIONAL_LETTERS = 0x1f1e6 - 'A'.charCodeAt(0);
/**
 * Two such symbols side by side are drawn as a flag: "IN" becomes U+1F1EE and U+1F1F3, the flag of
 * India. The code must be in capitals, since small letters would land on other characters.
 */
const flagOf = (code: string) =>
  String.fromCodePoint(...[...code].map(letter => REGIONAL_LETTERS + letter.charCodeAt(0)));

/**
 * Each row holds code, name, dialling code and pattern, in the order that the mapping below
 * unpacks. The patterns are strings, so a backslash is doubled, and they are anchored at both ends
 * so that a number with extra digits doesn't pass. For India that means ten digits, the first from
 * 6 to 9. A dialling code doesn't identify a country: Canada and the United States share "+1" and
 * the same pattern, so only `code` tells them apart.
 */
const rows = [
  ['AE', 'United Arab Emirates', '+971', '^[2-9]\\d{7,8}$'],
  ['AR', 'Argentina', '+54', '^\\d{10,11}$'],
  ['AT', 'Austria', '+43', '^\\d{7,13}$'],
  ['AU', 'Australia', '+61', '^[2-478]\\d{8}$'],
  ['BD', 'Bangladesh', '+880', '^1[3-9]\\d{8}$'],
  ['BE', 'Belgium', '+32', '^\\d{8,9}$'],
  ['BG', 'Bulgaria', '+359', '^\\d{8,9}$'],
  ['BH', 'Bahrain', '+973', '^\\d{8}$'],
  ['BR', 'Brazil', '+55', '^[1-9]\\d{9,10}$'],
  ['BT', 'Bhutan', '+975', '^(17|77)\\d{6}$'],
  ['CA', 'Canada', '+1', '^[2-9]\\d{9}$'],
  ['CH', 'Switzerland', '+41', '^[2-9]\\d{8}$'],
  ['CN', 'China', '+86', '^1[3-9]\\d{9}$'],
  ['CY', 'Cyprus', '+357', '^\\d{8}$'],
  ['CZ', 'Czechia', '+420', '^[2-9]\\d{8}$'],
  ['DE', 'Germany', '+49', '^[1-9]\\d{6,12}$'],
  ['DK', 'Denmark', '+45', '^[2-9]\\d{7}$'],
  ['EE', 'Estonia', '+372', '^\\d{7,8}$'],
  ['EG', 'Egypt', '+20', '^\\d{9,10}$'],
  ['ES', 'Spain', '+34', '^[6-9]\\d{8}$'],
  ['FI', 'Finland', '+358', '^[1-9]\\d{5,10}$'],
  ['FR', 'France', '+33', '^[1-9]\\d{8}$'],
  ['GB', 'United Kingdom', '+44', '^[1-9]\\d{8,9}$'],
  ['GR', 'Greece', '+30', '^[26]\\d{9}$'],
  ['HK', 'Hong Kong', '+852', '^[2-9]\\d{7}$'],
  ['HR', 'Croatia', '+385', '^\\d{8,9}$'],
  ['HU', 'Hungary', '+36', '^\\d{8,9}$'],
  ['ID', 'Indonesia', '+62', '^8\\d{8,11}$'],
  ['IE', 'Ireland', '+353', '^\\d{7,9}$'],
  ['IL', 'Israel', '+972', '^[2-9]\\d{7,8}$'],
  ['IN', 'India', '+91', '^[6-9]\\d{9}$'],
  ['IS', 'Iceland', '+354', '^\\d{7}$'],
  ['IT', 'Italy', '+39', '^\\d{6,11}$'],
  ['JP', 'Japan', '+81', '^[1-9]\\d{8,9}$'],
  ['KE', 'Kenya', '+254', '^[17]\\d{8}$'],
  ['KR', 'South Korea', '+82', '^[1-9]\\d{7,9}$'],
  ['KW', 'Kuwait', '+965', '^\\d{8}$'],
  ['LK', 'Sri Lanka', '+94', '^[1-9]\\d{8}$'],
  ['LT', 'Lithuania', '+370', '^\\d{8}$'],
  ['LU', 'Luxembourg', '+352', '^\\d{6,11}$'],
  ['LV', 'Latvia', '+371', '^[26]\\d{7}$'],
  ['MT', 'Malta', '+356', '^\\d{8}$'],
  ['MV', 'Maldives', '+960', '^[379]\\d{6}$'],
  ['MX', 'Mexico', '+52', '^\\d{10}$'],
  ['MY', 'Malaysia', '+60', '^[1-9]\\d{7,9}$'],
  ['NG', 'Nigeria', '+234', '^[7-9]\\d{9}$'],
  ['NL', 'Netherlands', '+31', '^[1-9]\\d{8}$'],
  ['NO', 'Norway', '+47', '^[2-9]\\d{7}$'],
  ['NP', 'Nepal', '+977', '^9\\d{9}$'],
  ['NZ', 'New Zealand', '+64', '^[2-9]\\d{7,9}$'],
  ['OM', 'Oman', '+968', '^[279]\\d{7}$'],
  ['PH', 'Philippines', '+63', '^9\\d{9}$'],
  ['PK', 'Pakistan', '+92', '^3\\d{9}$'],
  ['PL', 'Poland', '+48', '^[1-9]\\d{8}$'],
  ['PT', 'Portugal', '+351', '^[2-9]\\d{8}$'],
  ['QA', 'Qatar', '+974', '^[3-7]\\d{7}$'],
  ['RO', 'Romania', '+40', '^[2-9]\\d{8}$'],
  ['RU', 'Russia', '+7', '^[3-9]\\d{9}$'],
  ['SA', 'Saudi Arabia', '+966', '^5\\d{8}$'],
  ['SE', 'Sweden', '+46', '^[1-9]\\d{6,9}$'],
  ['SG', 'Singapore', '+65', '^[3689]\\d{7}$'],
  ['SI', 'Slovenia', '+386', '^\\d{8}$'],
  ['SK', 'Slovakia', '+421', '^\\d{9}$'],
  ['SO', 'Somalia', '+252', '^\\d{7,9}$'],
  ['TH', 'Thailand', '+66', '^[2-9]\\d{7,8}$'],
  ['TR', 'Türkiye', '+90', '^[2-5]\\d{9}$'],
  ['UA', 'Ukraine', '+380', '^[3-9]\\d{8}$'],
  ['US', 'United States', '+1', '^[2-9]\\d{9}$'],
  ['VN', 'Vietnam', '+84', '^[35789]\\d{8}$'],
  ['ZA', 'South Africa', '+27', '^[1-8]\\d{8}$'],
] as const;

/**
 * Keeps the order of the rows, which run by code and not by name: Switzerland ("CH") comes before
 * China ("CN").
 */
export const COUNTRIES: readonly Country[] = rows.map(([code, name, dialCode, regex]) => ({
  code,
  name,
  dialCode,
  flag: flagOf(code),
  regex,
}));
