import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseSync, types } from '@babel/core';

/** They open a screen or a stage of home, or close what is in front. */
const openers = /^(navigate|popTo|replace|push|goBack|openByName|gotoStage)$/;

/** They see to it that the rider is still where they have pressed. */
const questions = /^(lead|isStillHere|isStillThere|isWatched|isWanted)$/;

/** Where nothing comes late, though nobody asks. */
const exceptions = [
  // The browser says at once that it doesn't open.
  'shell/incoming-links/follow-shared-ride.ts',
  // The pressed place is forgotten as soon as its screen is left.
  'transit/shuttle/search/use-shuttle-destination-search.ts',
];

function nameOf(callee: types.Node) {
  const name = types.isMemberExpression(callee) ? callee.property : callee;
  return types.isIdentifier(name) ? name.name : '';
}

/** The lines that open a screen after an answer, though the rider may have turned to something else by then. */
function lateLines(code: string): number[] {
  const found: number[] = [];

  /** Goes through code in the order in which it runs, and tells whether it has waited since it last asked. */
  function walk(node: types.Node | null | undefined, hasWaited: boolean): boolean {
    if (!node) return hasWaited;
    if (types.isFunction(node)) {
      walk(node.body, false);
      return hasWaited;
    }
    if (types.isIfStatement(node) || types.isConditionalExpression(node)) {
      const before = walk(node.test, hasWaited);
      return [node.consequent, node.alternate].map(branch => walk(branch, before)).some(Boolean);
    }
    if (types.isSwitchStatement(node)) {
      const before = walk(node.discriminant, hasWaited);
      return node.cases.map(branch => walk(branch, before)).some(Boolean);
    }
    if (types.isTryStatement(node)) {
      const parts = [walk(node.block, hasWaited), walk(node.handler, true)];
      return walk(node.finalizer, parts.some(Boolean));
    }
    const callee = types.isCallExpression(node) ? node.callee : undefined;
    const name = callee ? nameOf(callee) : '';
    const isFollowUp = /^(then|catch|finally)$/.test(name);
    const fields = node as unknown as Record<string, types.Node | types.Node[] | undefined>;
    let now = hasWaited;
    for (const child of (types.VISITOR_KEYS[node.type] ?? []).flatMap(key => fields[key]))
      if (isFollowUp && types.isFunction(child)) walk(child.body, true);
      else now = walk(child, now);
    if (now && types.isIdentifier(callee) && openers.test(name)) found.push(node.loc?.start.line ?? 0);
    if (types.isReturnStatement(node)) return false;
    return types.isAwaitExpression(node) || (now && !questions.test(name));
  }

  const parserOpts = { plugins: ['typescript' as const, 'jsx' as const] };
  walk(parseSync(code, { configFile: false, babelrc: false, parserOpts }), false);
  return found;
}

test('what had to be waited for opens where the rider has pressed, and is offered elsewhere', () => {
  const source = join(__dirname, '..', 'src-v2');
  const late = readdirSync(source, { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.tsx?$/.test(file) && !/^(devtools|testing)\//.test(file))
    .flatMap(file => {
      const code = readFileSync(join(source, file), 'utf8');
      return /\bawait\b|\.then\(/.test(code) ? lateLines(code).map(line => `${file}:${line}`) : [];
    });
  expect(late.filter(place => !exceptions.some(file => place.startsWith(file)))).toEqual([]);
  // One that is needed no more goes.
  expect(exceptions.filter(file => !late.some(place => place.startsWith(file)))).toEqual([]);
});

test('a line is late after a wait, unless it is asked then where the rider is', () => {
  const linesOf = (code: string) => lateLines(`async function press() {\n${code}\n}`);
  const late = [
    "const ride = await find();\nnavigate('ride', { ride });",
    'if (await isKnown()) return;\ngoBack();',
    "find().then(ride =>\nnavigate('ride', { ride }));",
    "try { return await find(); } catch {\nnavigate('help'); }",
  ];
  const fine = [
    "if (isKnown) return await find();\nnavigate('ride');",
    "const ride = await find();\nif (isStillHere()) navigate('ride', { ride });",
    "const ride = await find();\nlead(() => navigate('ride', { ride }), texts.SeeRide);",
  ];
  expect(late.map(linesOf)).toEqual(late.map(() => [3]));
  expect(fine.flatMap(linesOf)).toEqual([]);
});
