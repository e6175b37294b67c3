import { isObject } from '@/api/codec/decoder';

const stepTypes = ['dot', 'gift', 'plus'] as const;
export type OfferStepType = (typeof stepTypes)[number];

/** What a sheet says of an offer. */
export interface OfferModalContent {
  title?: string;
  buttonText?: string;
  /** In place of the button's text once the rider takes part. */
  buttonTextRegistered?: string;
  imageUrl?: string;
  videoUrl?: string;
  steps?: { text: string; type: OfferStepType }[];
  onButtonPress?: { type: 'openUrl' | 'invokeUPI'; url: string };
  muteByDefault?: boolean;
}

const textIn = (value: unknown) => (typeof value === 'string' ? value : undefined);

const stepsIn = (value: unknown) =>
  Array.isArray(value)
    ? value.filter(
        (step): step is { text: string; type: OfferStepType } =>
          isObject(step) && !!textIn(step.text) && stepTypes.includes(step.type as OfferStepType),
      )
    : undefined;

function pressIn(value: unknown): OfferModalContent['onButtonPress'] {
  if (!isObject(value) || (value.type !== 'openUrl' && value.type !== 'invokeUPI')) return undefined;
  return { type: value.type, url: textIn(value.url) ?? '' };
}

/** Reads an offer from configuration, where anything may be missing. */
export const toOfferContent = (data: unknown): OfferModalContent =>
  isObject(data)
    ? {
        title: textIn(data.title),
        buttonText: textIn(data.buttonText),
        buttonTextRegistered: textIn(data.buttonTextRegistered),
        imageUrl: textIn(data.imageUrl),
        videoUrl: textIn(data.videoUrl),
        steps: stepsIn(data.steps),
        onButtonPress: pressIn(data.onButtonPress),
        muteByDefault: data.muteByDefault === true,
      }
    : {};
