import { NativeModules } from 'react-native';

/** What a rider's Google account tells the app. */
export interface GoogleSignIn {
  idToken?: string | null;
  serverAuthCode?: string | null;
  user?: { email?: string | null; name?: string | null } | null;
}

interface AppleSignIn {
  user: string;
  email?: string | null;
  fullName?: { givenName?: string | null; familyName?: string | null } | null;
  identityToken?: string | null;
  authorizationCode?: string | null;
  nonce?: string | null;
  realUserStatus?: number | null;
}

/** A rider's number that another app has confirmed. */
export interface TruecallerProfile {
  phone_number: string;
  /** Two letters, "IN". */
  phone_number_country_code: string;
  email?: string;
  gender?: string;
  given_name?: string;
  birthdate?: string;
  picture?: string;
}

interface GoogleOptions {
  webClientId: string;
  iosClientId: string;
  offlineAccess: boolean;
  forceCodeForRefreshToken: boolean;
}

/** Services that already know the rider, each there when the host carries its module. */
export interface AccountModules {
  GoogleSignInModule?: {
    configure(options: GoogleOptions): void;
    /** Fails when the phone lacks Google's services; the system then offers to bring them up to date. */
    hasPlayServices(): Promise<unknown>;
    signIn(): Promise<GoogleSignIn>;
    signOut(): Promise<unknown>;
  };
  AppleSignInModule?: {
    isSupported(): Promise<boolean>;
    signIn(scopes: readonly ('email' | 'fullName')[]): Promise<AppleSignIn>;
    getCredentialState(user: string): Promise<string>;
  };
  TrueCallerModule?: {
    isSupported?(): Promise<boolean>;
    /** Lets the rider consent and gives the confirmed profile. */
    requestProfile?(): Promise<TruecallerProfile>;
    getSignature?(text: string): Promise<{ signature?: string } | null | undefined>;
  };
}

export const accountModules: AccountModules = NativeModules;
