/*
 * Builds the decoder for an answer of one required field, `result`, whose values come from an enum
 * in `apiEnums`.
 */
import type { Value } from '../codec/decoder';
import { record } from '../codec/record';
import { apiEnums } from '../enums/api-enums';

/** How the backend acknowledges most changes. */
export const decodeAPISuccess = record({ result: apiEnums.APISuccessResult.decodeAPISuccessResult });
export type APISuccess = Value<typeof decodeAPISuccess>;
