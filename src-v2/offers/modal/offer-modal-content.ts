import { fieldsOf, isObject, itemsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';

const stepTypes = ['dot', 'gift', 'plus'] as const;

export interface OfferModalStep {
  text: string;
  type: (typeof stepTypes)[number];
}

export interface OfferModalAction {
  type: 'openUrl' | 'invokeUPI';
  url: string;
}

export interface OfferModalContent {
  title: string;
  buttonText: string;
  /** For riders who have registered for UPI. */
  buttonTextRegistered?: string;
  imageUrl?: string;
  videoUrl?: string;
  steps?: readonly OfferModalStep[];
  onButtonPress?: OfferModalAction;
  muteByDefault?: boolean;
}

const textIn = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

const isStep = (step: unknown): step is OfferModalStep =>
  isObject(step) && !!textIn(step.text) && stepTypes.some(type => type === step.type);

/** Whether an address to the UPI app says whom to pay. Its parameters count as that app will read them. */
function namesPayee(url: string) {
  const parameters = url.split(/[?&#;]/).slice(1);
  return parameters.some(parameter => {
    const [name = ''] = parameter.split('=');
    try {
      return (
        /^\s*pa\s*$/i.test(decodeURIComponent(name)) || /[?&]pa=/i.test(decodeURIComponent(`&${parameter}`))
      );
    } catch {
      return true;
    }
  });
}

/** A link from outside may open a page or the UPI app, but never begin a payment to someone. */
function safeActionIn(json: unknown): OfferModalAction | undefined {
  const { type, url } = fieldsOf(json);
  if (typeof url !== 'string') return undefined;
  if (type === 'openUrl') return /^https:\/\//i.test(url) ? { type, url } : undefined;
  if (type === 'invokeUPI') return /^upi:\/\//i.test(url) && !namesPayee(url) ? { type, url } : undefined;
  return undefined;
}

/** In an address a plus sign that wasn't escaped arrives as a blank. */
function decoded(encoded: string): string | undefined {
  try {
    return decodeURIComponent(atob(encoded.replaceAll(' ', '+')));
  } catch {
    return undefined;
  }
}

/**
 * Reads an offer; nothing when it is incomplete. `actionIn` says which actions its button may have: those of
 * a link unless the operators wrote it.
 */
export function readOfferContent(json: unknown, actionIn = safeActionIn): OfferModalContent | null {
  const content = fieldsOf(json);
  const [title, buttonText] = [textIn(content.title), textIn(content.buttonText)];
  if (!title || !buttonText) return null;
  const steps = itemsOf(content.steps).filter(isStep);
  return {
    title,
    buttonText,
    buttonTextRegistered: textIn(content.buttonTextRegistered),
    imageUrl: textIn(content.imageUrl),
    videoUrl: textIn(content.videoUrl),
    steps: steps.length > 0 ? steps : undefined,
    onButtonPress: actionIn(content.onButtonPress),
    muteByDefault: typeof content.muteByDefault === 'boolean' ? content.muteByDefault : undefined,
  };
}

/** The offer that a link carries; nothing when it is incomplete. */
export function parseOfferModalContent(encoded: string | null | undefined): OfferModalContent | null {
  const json = encoded ? decoded(encoded) : undefined;
  return readOfferContent(json ? safeJsonParse<unknown>(json, null, 'offerModalLink') : null);
}
