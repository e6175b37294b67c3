// Finds the tests and journeys of a subject: those whose path in the project holds its name.
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './install.mjs';

const filesIn = folder =>
  existsSync(join(root, folder))
    ? readdirSync(join(root, folder), { recursive: true }).map(file => join(folder, file))
    : [];

/** Jest and Playwright match whole paths, so in a checkout named "safety" they would run everything. */
const about = (subjects, files) =>
  files.filter(file => subjects.some(subject => file.toLowerCase().includes(subject.toLowerCase())));

export const testsOf = subjects =>
  about(subjects, ['src-v2', 'packages', 'scripts'].flatMap(filesIn)).filter(file =>
    /\.test\.tsx?$/.test(file),
  );

export const journeysOf = subjects =>
  about(subjects, filesIn('e2e')).filter(file => file.endsWith('.spec.ts'));
