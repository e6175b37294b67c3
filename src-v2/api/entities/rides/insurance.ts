/*
 * Reads a ride's insurance policy, in which only the message is required, so a policy still
 * decodes when its number, plan or certificate is missing.
 */
import type { Value } from '../../codec/decoder';
import { optional, record } from '../../codec/record';
import { text } from '../../codec/scalars';

/** The policy that covers one ride. */
export const decodeInsuranceAPIEntity = record({
  certificateUrl: optional(text),
  message: text,
  plan: optional(text),
  policyId: optional(text),
  policyNumber: optional(text),
});
export type InsuranceAPIEntity = Value<typeof decodeInsuranceAPIEntity>;
