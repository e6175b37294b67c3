import { storedRecord } from './stored-record';

interface Setting<Value> {
  /** How journeys name it: `riderDevtools.setSwitch(name, value)`. */
  name: string;
  label: string;
  hint?: string;
  get(): Value;
  set(value: Value): void;
}
export interface Switch extends Setting<boolean> {
  kind: 'switch';
}
export interface Choice<Option extends string = string> extends Setting<Option> {
  kind: 'choice';
  /** Each option with the words that stand for it. */
  options: Readonly<Record<Option, string>>;
}
interface Button {
  kind: 'button';
  label: string;
  press(): unknown;
  /** It opens a screen, as if the rider had gone there. */
  leadsRider?: boolean;
}
interface Readout {
  kind: 'readout';
  get(): readonly string[];
}

interface Codes {
  kind: 'codes';
  codes: readonly { title: string; text: string; value: string }[];
}

/**
 * What a page of the panel is made of. It is data, since the panel stands in
 * another window than the mock backend.
 */
export type PanelControl = Switch | Choice | Button | Readout | Codes;

export const isSwitch = (control: PanelControl) => control.kind === 'switch' || control.kind === 'choice';

const turned = storedRecord<Record<string, unknown>>('switches', {});

function storedSetting<Value>(name: string, initial: Value) {
  const get = () => (turned.get()[name] as Value | undefined) ?? initial;
  const set = (value: Value) => turned.update({ [name]: value });
  return {
    get,
    set,
    /** Reads it and turns it back, for what is to happen only the next time. */
    take() {
      const value = get();
      set(initial);
      return value;
    },
  };
}

/**
 * A switch that outlives a reload and that a story turns back. Put it into a section of the feature's panel.
 */
export const mockSwitch = (name: string, label: string, more: { hint?: string; isOn?: boolean } = {}) => ({
  kind: 'switch' as const,
  name,
  label,
  hint: more.hint,
  ...storedSetting(name, more.isOn ?? false),
});

/** The same for one of several options. The first counts until another is chosen. */
export const mockChoice = <Option extends string>(
  name: string,
  label: string,
  options: Record<Option, string>,
) => ({
  kind: 'choice' as const,
  name,
  label,
  options,
  ...storedSetting(name, Object.keys(options)[0] as Option),
});

/** A switch for state that lives elsewhere. */
export const switchFor = (setting: Setting<boolean>): Switch => ({ kind: 'switch', ...setting });

/** A choice for state that lives elsewhere. */
export const choiceFor = <Option extends string>(choice: Omit<Choice<Option>, 'kind'>): Choice<Option> => ({
  kind: 'choice',
  ...choice,
});

export const button = (label: string, press: () => unknown): Button => ({ kind: 'button', label, press });

/** A button that opens a screen in the rider's place. */
export const opener = (label: string, press: () => unknown): Button => ({
  ...button(label, press),
  leadsRider: true,
});

/** Lines of text that are kept up to date, such as what the backend has received. */
export const readout = (get: () => readonly string[]): Readout => ({ kind: 'readout', get });

/** QR codes to point a phone at, each with what it is for. */
export const codes = (codes: Codes['codes']): Codes => ({ kind: 'codes', codes });
