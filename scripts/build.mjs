// Makes the web app that riders get, from the settings in .env: npm run build [name in
// dist/]. See docs/deploying.md.
import { basename } from 'node:path';
import { isDeveloperBuild } from './developer-build.js';
import { exportFor } from './export.mjs';
import { install, say } from './install.mjs';

const [name = 'release'] = process.argv.slice(2);
/**
 * Only the last part of the given name counts, so "builds/test" ends up in dist/test.
 */
const folder = `dist/${basename(name)}`;

/** Settings that only these editions use. Builds of other editions don't warn when one is missing. */
const ofEditions = {
  GOOGLE_WEB_CLIENT_ID: ['corvane'],
  APPLE_CLIENT_ID: ['corvane'],
  STRIPE_PUBLISHABLE_KEY: ['ferrox'],
  SUPPORT_CALL_NUMBER: ['velkaRombu'],
};

/**
 * Each text completes the warning "NAME isn't set: …". A setting listed here is looked for in
 * every edition unless `ofEditions` limits it.
 */
const withoutIt = {
  FIREBASE_APP_ID:
    'nothing can be turned on from outside, so riders lack what docs/editions.md lists under "file"',
  FIREBASE_VAPID_KEY: 'browsers get no notifications, such as that the driver is there',
  GOOGLE_WEB_CLIENT_ID: 'nobody can sign in with Google',
  APPLE_CLIENT_ID: 'nobody can sign in with Apple',
  STRIPE_PUBLISHABLE_KEY: 'rides can’t be paid by card',
  SUPPORT_CALL_NUMBER: 'nobody can call support from a rental or a trip out of town',
  MAP_STYLE_URL: 'the map is plain, without streets or names',
  GLIMRA_URL: 'the app is in English only',
  ASSET_DOMAIN: 'remote pictures and animations are missing',
  FIRESTORE_PROJECT_ID: 'riders can’t chat with their driver',
  FIRESTORE_API_KEY: 'riders can’t chat with their driver',
  WEBSITE_URL: 'shared rides and invitations lead to the edition’s built-in address',
  TERMS_URL: 'the terms link to the edition’s built-in address',
  PRIVACY_URL: 'the privacy policy links to the edition’s built-in address',
};

if (isDeveloperBuild) {
  console.warn(
    '! This is the demo: it runs on the mock backend and any code signs in. Set BASE_URL in .env.',
  );
} else {
  for (const [name, effect] of Object.entries(withoutIt)) {
    // An unset or empty EDITION counts as velkaRombu. There a missing SUPPORT_CALL_NUMBER is
    // reported and a missing STRIPE_PUBLISHABLE_KEY isn't. Settings that `ofEditions` doesn't name
    // give undefined here, which becomes true, so their absence is reported for any edition.
    const isMissed = ofEditions[name]?.includes(process.env.EDITION || 'velkaRombu') ?? true;
    if (isMissed && !process.env[name]) console.warn(`! ${name} isn't set: ${effect}.`);
  }
  // Like the warnings above, this one doesn't stop the build.
  if (process.env.SDK_ENV !== 'production')
    console.warn(
      '! SDK_ENV isn\'t "production": cards may go to the test account, and Android lets tickets be photographed.',
    );
}

install();
say(`Building the app${isDeveloperBuild ? '' : ` for ${process.env.BASE_URL}`}`);
// A failed export ends with code 1, so that a script or pipeline calling this one notices, and the
// closing message with the folder to serve isn't printed.
if (!exportFor('web', [], folder)) process.exit(1);
say(`Done. Put ${folder} on a web server, or try it: node scripts/serve.mjs ${folder}`);
