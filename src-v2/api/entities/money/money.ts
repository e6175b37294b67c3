import type { Value } from '../../codec/decoder';
import { record } from '../../codec/record';
import { int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** An amount in the main unit of its currency: 150 with INR is 150 rupees. */
export const decodePriceAPIEntity = record({
  amount: number,
  currency: apiEnums.Currency.decodeCurrency,
});
export type PriceAPIEntity = Value<typeof decodePriceAPIEntity>;

export const decodeDistance = record({
  unit: apiEnums.DistanceUnit.decodeDistanceUnit,
  value: number,
});
export type Distance = Value<typeof decodeDistance>;

/** One line of a fare. Its description is a code such as "RIDE_TIP", not a text for people. */
export const decodeFareBreakupAPIEntity = record({
  amount: int,
  amountWithCurrency: decodePriceAPIEntity,
  description: text,
});
export type FareBreakupAPIEntity = Value<typeof decodeFareBreakupAPIEntity>;
