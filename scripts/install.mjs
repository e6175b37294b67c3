// Installs the project's packages when they are missing or older than the lock file. Needs nothing but Node.
import { spawn as spawnBeside, spawnSync } from 'node:child_process';
import { copyFileSync, existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = dirname(dirname(fileURLToPath(import.meta.url)));
const lockFile = join(root, 'package-lock.json');
const installedLock = join(root, 'node_modules', '.installed-package-lock.json');

export const say = text => console.log(`\n▸ ${text}`);

const projectEnv = env => ({
  ...process.env,
  PATH: `${join(root, 'node_modules', '.bin')}:${process.env.PATH}`,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_DOTENV: '1',
  ...env,
});

const spawn = (command, args, { env, ...options }) =>
  spawnSync(command, args, { ...options, env: projectEnv(env) });

/** Runs a command of the project, its output on screen. True when it succeeds. */
export const run = (command, args, env = {}, cwd = root) =>
  spawn(command, args, { env, cwd, stdio: 'inherit' }).status === 0;

/** The same for a command that prints pages: its output is shown only when it fails. */
export function runQuietly(command, args, env = {}) {
  const { status, stdout, stderr } = spawn(command, args, { env, cwd: root, encoding: 'utf8' });
  if (status !== 0) console.log(stdout, stderr);
  return status === 0;
}

/**
 * Runs a command beside others. What it prints goes to `hear`, piece by piece, or else to the
 * screen. True when it succeeds.
 */
export function runBeside(command, args, env, hear) {
  const child = spawnBeside(command, args, {
    env: projectEnv(env),
    cwd: root,
    stdio: hear ? ['ignore', 'pipe', 'pipe'] : 'inherit',
  });
  for (const stream of [child.stdout, child.stderr]) stream?.setEncoding('utf8').on('data', hear);
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('close', status => resolve(status === 0));
  });
}

export function install() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`This project needs Node 20.19 or newer; this is ${process.version}.`);
    process.exit(1);
  }
  const isCurrent =
    existsSync(installedLock) && readFileSync(installedLock, 'utf8') === readFileSync(lockFile, 'utf8');
  if (isCurrent) return;
  say('Installing packages. The first time takes a minute or two.');
  if (!run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) process.exit(1);
  copyFileSync(lockFile, installedLock);
}
