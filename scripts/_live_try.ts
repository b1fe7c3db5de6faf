import { startSandbox } from '/work/main/sandbox/server';
import { launchBrowser, Phone } from '/work/main/e2e/phone';
import { mkdtempSync } from 'node:fs';
(async () => {
  const sandbox = await startSandbox({ port: 0, dataDir: mkdtempSync('/tmp/live/data-'), webDir: '/tmp/live/web' });
  const browser = await launchBrowser();
  const script = (await import(process.argv[2]!)).default;
  try {
    await script({ sandbox, browser, turnOn: (o: object) => Phone.turnOn(browser, sandbox.url, o) });
  } catch (e) { console.error(e); }
  await browser.close(); await sandbox.close(); process.exit(0);
})();
