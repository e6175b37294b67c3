import { isObject } from '@/api/codec/decoder';

const MASK = '***';

/** Words in the names of fields that hold secrets, or that tell who someone is, where, or what they wrote. */
const tellingWords = new Set(
  `
  token otp password pin secret signature auth session
  email mobile phone vpa upi card cvv aadhaar imei gender dob
  address door building street area ward locality landmark title subtitle lat lon lng latitude longitude
  comment comments feedback instructions message
  `
    .trim()
    .split(/\s+/),
);
const personName = /^((first|middle|last|full|user|customer|person|rider|driver|contact)_?)?name$/i;
/**
 * Where events name the rider's places by themselves. Other fields called "source" say how something began.
 */
const placeName = /^(Source|destination|places|suggestions|cell|stopName|itemName|placeId|geoHash)$/;

/** What riders write themselves, such as why they cancel. */
const ownWords = /^additional ?info$/i;
/** So are these in requests, such as those to support. In answers they belong to fares and the like. */
const ownWordsInRequests = /^(text|description)$/;

function isTelling(field: string): boolean {
  if (field.startsWith('error')) return false;
  const words = field
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .toLowerCase()
    .split(/[^a-z\d]+/);
  return (
    ownWords.test(field) ||
    personName.test(field) ||
    placeName.test(field) ||
    words.some(word => tellingWords.has(word))
  );
}

const EMAIL = /[\w.%+-]+@[\w-]+(\.[\w-]+)+/g;
/** Digits that stand alone, so that the groups of an id stay readable. */
const LONG_NUMBER = /(?<![\w-])\+?\d{8,}(?![\w-])/g;

/** JavaScript engines quote the text that `JSON.parse` has refused. */
const QUOTED_ANSWER = /"[\s\S]*"(?=(\.\.\.)? is not valid JSON)/;

type Mask = (value: unknown, isPersonal?: boolean) => unknown;

/** Masks a record that comes as JSON text, or the whole text if it can't be parsed, as when cut short. */
function maskRecordText(text: string, mask: Mask): string {
  try {
    return JSON.stringify(mask(JSON.parse(text)));
  } catch {
    return MASK;
  }
}

const maskText = (text: string, mask: Mask) =>
  /^\s*[[{]/.test(text)
    ? maskRecordText(text, mask)
    : text.replace(QUOTED_ANSWER, MASK).replace(EMAIL, MASK).replace(LONG_NUMBER, MASK);

function maskFields(isMasked: (field: string) => boolean): Mask {
  const mask: Mask = (value, isPersonal = false) => {
    if (Array.isArray(value)) return value.map(element => mask(element, isPersonal));
    if (isObject(value)) {
      return Object.fromEntries(
        Object.entries(value).map(([field, inner]) => [field, mask(inner, isPersonal || isMasked(field))]),
      );
    }
    if (value === undefined || value === null || typeof value === 'boolean') return value;
    if (isPersonal) return MASK;
    return typeof value === 'string' ? maskText(value, mask) : value;
  };
  return mask;
}

/**
 * The same value with secrets and personal data masked: all fields stay, so that a failure can be understood.
 */
export const maskPersonalData = maskFields(isTelling);
/** The same for what the app sends. */
export const maskRequest = maskFields(field => ownWordsInRequests.test(field) || isTelling(field));
