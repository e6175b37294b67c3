// Writes the file of starting values that operators import into Firebase Remote Config: node
// scripts/write-starting-values.mjs
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './install.mjs';
import { loadAppCode } from './mock-server/bundle.mjs';

const source = 'src-v2/config/starting-values/starting-values.ts';
const { remoteConfigTemplate } = await loadAppCode(source);
const file = join(root, 'src-v2/config/starting-values/remote-config-template.json');
writeFileSync(file, `${JSON.stringify(remoteConfigTemplate(), null, 2)}\n`);
