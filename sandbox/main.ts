import { startSandbox } from './server';

async function main() {
  const { env, argv } = process;
  const sandbox = await startSandbox({
    port: Number(env.PORT ?? 8080),
    host: env.HOST,
    dataDir: env.DATA_DIR ?? '.sandbox',
    fresh: argv.includes('--fresh'),
    webDir: env.WEB_DIR,
    print: console.log,
  });
  console.log(sandbox.url);
  // `disconnect` fires when the test that has forked this process ends or crashes. This process must then end too.
  for (const end of ['SIGINT', 'SIGTERM', 'disconnect']) process.once(end, () => void sandbox.close());
  if (process.connected === false) void sandbox.close();
}

main().catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
