// Writes into a web export's page whose scripts may run there. The rider's token lies in the browser's
// storage, where any script of the page could read it.
import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { isDeveloperBuild } from './developer-build.js';

/** The player of videos in posts. */
const VIDEOS = 'https://www.youtube.com';
/** Stripe's own list of what its card form needs. Google's maps complete the addresses there. */
const CARDS = 'https://*.stripe.com https://maps.googleapis.com';
/** By the setting that turns a service on: where its scripts come from. */
const services = {
  CLARITY_PROJECT_ID: 'https://*.clarity.ms',
  STRIPE_PUBLISHABLE_KEY: CARDS,
  STRIPE_PUBLISHABLE_KEY_TEST: CARDS,
};

const hashOf = script => `'sha256-${createHash('sha256').update(script).digest('base64')}'`;

export function writePolicy(page, settings = process.env) {
  // Ads bring scripts of many advertisers, which nobody can list beforehand.
  if (settings.AD_MANAGER_CODE) return;
  const html = readFileSync(page, 'utf8');
  const inline = [...html.matchAll(/<script(?![^>]*\ssrc=)[^>]*>(.*?)<\/script>/gs)].map(([, text]) => text);
  // The demo can play them all.
  const isOn = name => isDeveloperBuild || settings[name];
  const outside = Object.keys(services).flatMap(name => (isOn(name) ? services[name] : []));
  const sources = ["'self'", "'wasm-unsafe-eval'", ...inline.map(hashOf), VIDEOS, ...new Set(outside)];
  const policy = `script-src ${sources.join(' ')}; worker-src 'self' blob:; base-uri 'none'`;
  const tag = `<meta http-equiv="Content-Security-Policy" content="${policy}" />`;
  writeFileSync(
    page,
    html.replace('</head>', () => `${tag}</head>`),
  );
}
