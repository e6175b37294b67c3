import type { PermissionStatus } from '../permissions/permission-types';

export interface PhoneContact {
  recordID: string;
  displayName?: string | null;
  givenName?: string | null;
  familyName?: string | null;
  company?: string | null;
  /** As the address book has them, with spaces and dashes. */
  phoneNumbers: readonly { number: string }[];
}

interface Rationale {
  title: string;
  message: string;
  buttonPositive: string;
}

export interface AddressBook {
  availability(): Promise<'ready' | 'missing' | 'notInitialised'>;
  checkPermission(): Promise<PermissionStatus>;
  requestPermission(rationale: Rationale): Promise<PermissionStatus>;
  /** The host shows a picker of its own, and gives only the entries that the rider chose there. */
  hasOwnPicker: boolean;
  getAll(): Promise<PhoneContact[]>;
}
