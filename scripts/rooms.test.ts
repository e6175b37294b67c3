import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';

const sources = resolve(__dirname, '..', 'src-v2');

const files = (readdirSync(sources, { recursive: true }) as string[]).filter(
  file => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file),
);

const relativeImports = (file: string) =>
  [...readFileSync(join(sources, file), 'utf8').matchAll(/from '(\.\.\/[^']+)'/g)].map(([, path = '']) =>
    relative(sources, resolve(sources, dirname(file), path)),
  );

const roomOf = (path: string) => path.split('/')[0];

/** The linter guards the borders for `@/…` imports. This keeps anyone from walking around them. */
test('relative imports stay in their room', () => {
  const trespasses = files.flatMap(file =>
    relativeImports(file)
      .filter(target => roomOf(target) !== roomOf(file))
      .map(target => `${file} → ${target}`),
  );
  expect(trespasses).toEqual([]);
});
