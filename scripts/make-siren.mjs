// Writes the siren that the safety tools play in a loop: node scripts/make-siren.mjs
import { writeFileSync } from 'node:fs';

const RATE = 11_025;
const SECONDS = 1;
/**
 * Small speakers are loudest, and ears keenest, between these. Their mean is whole, so the loop has no click.
 */
const [LOW_HZ, HIGH_HZ] = [800, 1800];

const samples = Buffer.alloc(RATE * SECONDS);
let phase = 0;
for (let i = 0; i < samples.length; i++) {
  const sweep = (1 - Math.cos((2 * Math.PI * 2 * i) / samples.length)) / 2;
  phase += (2 * Math.PI * (LOW_HZ + (HIGH_HZ - LOW_HZ) * sweep)) / RATE;
  // Overdriven, which makes it harsher and louder than a pure tone.
  samples[i] = Math.round(128 + 127 * Math.tanh(2.5 * Math.sin(phase)));
}

// A WAV file: one channel, eight bits.
const header = Buffer.alloc(44);
header.write('RIFF', 0);
header.writeUInt32LE(36 + samples.length, 4);
header.write('WAVEfmt ', 8);
header.writeUInt32LE(16, 16);
header.writeUInt16LE(1, 20);
header.writeUInt16LE(1, 22);
header.writeUInt32LE(RATE, 24);
header.writeUInt32LE(RATE, 28);
header.writeUInt16LE(1, 32);
header.writeUInt16LE(8, 34);
header.write('data', 36);
header.writeUInt32LE(samples.length, 40);

const file = new URL('../assets/sounds/vr_ic_sos_danger_full.wav', import.meta.url);
writeFileSync(file, Buffer.concat([header, samples]));
