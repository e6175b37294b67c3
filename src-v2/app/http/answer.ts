import type { Decoder } from '@/api/codec/decoder';
import { readAnswer } from '@/api/codec/read-answer';
import { logger } from '../log/logger';

const noteLoss = (reason: string) => logger.warn('[Answer] This release can’t read all of it:', reason);

/** Turns an answer into its value. One that the decoder refuses fails the call with the decoder's reason. */
export const answer =
  <T>(decode: Decoder<T>) =>
  (body: unknown): T => {
    const result = readAnswer(decode, body, noteLoss);
    if (result.ok) return result.value;
    throw new Error(result.reason);
  };
