import { isObject } from '@/api/codec/decoder';

function fitsList(item: unknown, fallback: unknown[]) {
  const [sample] = fallback;
  if (sample === null) return true;
  return sample === undefined ? item !== null : typeof item === typeof sample;
}

function shaped(value: unknown, fallback: unknown): unknown {
  if (value === undefined) return fallback;
  if (fallback === undefined || fallback === null) return value;
  if (Array.isArray(fallback))
    return Array.isArray(value) ? value.filter(item => fitsList(item, fallback)) : fallback;
  if (!isObject(fallback)) return typeof value === typeof fallback ? value : fallback;
  if (!isObject(value)) return fallback;
  const fields = Object.entries(fallback).map(([name, field]) => [name, shaped(value[name], field)]);
  return { ...value, ...Object.fromEntries(fields) };
}

/**
 * A stored value in the shape of its default. What is of another kind falls back to the default, field by
 * field, and lists lose their holes. A default of null says nothing about the kind, so any value passes.
 */
export const fitted = <T>(value: unknown, fallback: T) => shaped(value, fallback) as T;

export const isListOfRecords = (value: unknown) => Array.isArray(value) && value.every(isObject);

export const isOneOf = (values: readonly unknown[]) => (value: unknown) => values.includes(value);
