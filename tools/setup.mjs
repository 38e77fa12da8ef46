// Gets what the other commands need, and nothing when it is there already: node tools/setup.mjs [browser]
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { findChromium } from './chromium.mjs';

/**
 * Holds the hash of the lock file that was last installed. It lies in node_modules, so deleting
 * that folder also leads to a new installation.
 */
const STAMP = 'node_modules/.installed-lock';
/** Debian's names for the browser and for the fonts that emoji, flags and Hindi need. */
const DEBIAN_PACKAGES = ['chromium', 'fonts-noto-color-emoji', 'fonts-lohit-deva'];

installPackages();
if (process.argv.includes('browser')) installBrowser();

function installPackages() {
  const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === lock) return;
  console.log('Installing packages (once) ...');
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  // Reached only after npm succeeded, as run ends the process otherwise. A failed installation is
  // thus tried again next time.
  writeFileSync(STAMP, lock);
}

function installBrowser() {
  if (findChromium() !== undefined && hasFonts()) return;
  // Installing needs Debian and root. On Windows getuid doesn't exist, and the undefined result
  // counts as not root.
  if (!existsSync('/etc/debian_version') || process.getuid?.() !== 0) {
    if (findChromium() !== undefined) return; // Without the fonts only some pictures of text differ.
    console.error(
      `The tests need Chromium. On Debian: sudo apt-get install ${DEBIAN_PACKAGES.join(' ')}. ` +
        'Elsewhere install Chromium or Chrome and, if it is not on the PATH, set CHROMIUM to its path.',
    );
    process.exit(1);
  }
  console.log('Installing Chromium and fonts (once) ...');
  const options = { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } };
  run('apt-get', ['update', '-qq'], options);
  run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...DEBIAN_PACKAGES], options);
}

function hasFonts() {
  // Lists the font families that cover Hindi. Without fc-list there is no output, which counts as
  // having no fonts.
  const { stdout } = spawnSync('fc-list', [':lang=hi', 'family'], { encoding: 'utf8' });
  return Boolean(stdout?.trim());
}

function run(command, parameters, options = {}) {
  // On Windows npm is a command script, which can only be started through a shell.
  const shell = process.platform === 'win32';
  const { status } = spawnSync(command, parameters, {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell,
    ...options,
  });
  // The status is null when the command couldn't start or was ended by a signal, so that counts as
  // a failure too.
  if (status === 0) return;
  console.error(`${command} ${parameters.join(' ')} failed.`);
  process.exit(1);
}
