/**
 * Turns loosely given arguments into tagged ones and formats those as text for the placeholders of
 * a message. `serializeGlimraArg` picks the tag and converts the value, `formatTypedArg` writes it
 * out with locales and a currency that `completeFormatOptions` has filled in, and
 * `fillPlaceholders` puts values into the text by position. A missing value travels as null and
 * ends as an empty text.
 */
type Maybe<T> = T | null | undefined;

/** What fills a placeholder of a text, as callers give it. */
export type GlimraArg =
  | Maybe<string | number | boolean>
  | {
      type: string;
      value?: Maybe<number | string | Date>;
      currencyCode?: Maybe<string>;
      distanceUnit?: Maybe<string>;
    };

/** An argument in the form that the module takes. */
export type TypedArg =
  | { type: 'NULL' }
  | { type: 'STRING'; value: string }
  | { type: 'NUMBER_RAW' | 'NUMBER' | 'DATE' | 'TIME'; value: number | null }
  | { type: 'CURRENCY'; value: number | null; currencyCode: string | null }
  | { type: 'CURRENCY_SYMBOL'; currencyCode: string | null }
  | { type: 'DISTANCE'; value: number | null; distanceUnit: string | null };

export interface FormatOptions {
  currencyCode: string;
  currencyLocale: string;
  numberLocale: string;
  dateTimeLocale: string;
}
export type GivenFormatOptions = { [Name in keyof FormatOptions]?: Maybe<string> };

export const completeFormatOptions = (given?: Maybe<GivenFormatOptions>): FormatOptions => ({
  currencyCode: given?.currencyCode ?? 'INR',
  currencyLocale: given?.currencyLocale ?? 'en-IN',
  numberLocale: given?.numberLocale ?? 'en-IN',
  dateTimeLocale: given?.dateTimeLocale ?? 'en-IN',
});

/** Gives nothing for an argument that the module can't format. */
export function serializeGlimraArg(arg: GlimraArg): TypedArg | undefined {
  if (arg === undefined || arg === null) return { type: 'NULL' };
  if (typeof arg === 'string') return { type: 'STRING', value: arg };
  if (typeof arg === 'number') return { type: 'NUMBER_RAW', value: arg };
  if (typeof arg === 'boolean') return undefined;
  const { type, value: given = null, currencyCode = null, distanceUnit = null } = arg;
  // Null stays null here, because Number(null) would be 0 and a missing amount would then read as
  // a real one.
  const value = given === null ? null : Number(given);
  switch (type) {
    case 'CURRENCY':
      return { type, value, currencyCode };
    case 'CURRENCY_SYMBOL':
      return { type, currencyCode };
    case 'DISTANCE':
      return { type, value, distanceUnit };
    case 'DATE':
    case 'TIME':
      // Starts from what was given, not from `value`: Number('2024-05-01') is NaN, whereas the
      // Date constructor parses that text. The result is in milliseconds since the epoch.
      return { type, value: given === null ? null : new Date(given).getTime() };
    case 'NUMBER':
      return { type, value };
    default:
      return undefined;
  }
}

/**
 * Whole amounts lose their decimals and others keep the currency's usual number: with INR and
 * en-IN, 250 gives ₹250 and 250.5 gives ₹250.50.
 */
const formatMoney = (value: number, currency: string | null, options: FormatOptions) =>
  new Intl.NumberFormat(options.currencyLocale, {
    style: 'currency',
    currency: currency ?? options.currencyCode,
    minimumFractionDigits: Number.isInteger(value) ? 0 : undefined,
  }).format(value);

export function formatTypedArg(arg: TypedArg | undefined, options: FormatOptions): string {
  if (!arg || arg.type === 'NULL') return '';
  // Formats a zero and strips digits and spaces, so ₹0 leaves ₹. This has to come before the null
  // check below, since this kind of argument carries no `value`.
  if (arg.type === 'CURRENCY_SYMBOL') return formatMoney(0, arg.currencyCode, options).replace(/[\d\s]/g, '');
  if (arg.value === null) return '';
  switch (arg.type) {
    case 'CURRENCY':
      return formatMoney(arg.value, arg.currencyCode, options);
    case 'DISTANCE':
      return `${arg.value.toLocaleString(options.numberLocale)} ${arg.distanceUnit ?? 'm'}`;
    case 'NUMBER':
      return arg.value.toLocaleString(options.numberLocale);
    case 'DATE':
      return new Date(arg.value).toLocaleDateString(options.dateTimeLocale, { dateStyle: 'medium' });
    case 'TIME':
      return new Date(arg.value).toLocaleTimeString(options.dateTimeLocale, { timeStyle: 'short' });
    // Strings and raw numbers come out ungrouped: 1234567 stays as it is, where 'NUMBER' in en-IN
    // gives 12,34,567.
    default:
      return String(arg.value);
  }
}

/** Each argument replaces the first placeholder with its position. */
export const fillPlaceholders = (text: string, args: readonly unknown[]) =>
  args.reduce<string>((filled, arg, position) => filled.replace(`{${position}}`, () => String(arg)), text);
