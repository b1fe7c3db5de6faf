import { initPlugins } from '@/vesk/app/app_plugin';
import { Global, PrivacyAgreementStatus } from '@/vesk/config/global';

const { phoneStores } = globalThis as unknown as { phoneStores: Record<string, Map<string, string>> };

test('recognises the user although loading the app has blocked the thread for long', async () => {
  // The encryption key is missing, so opening the preferences takes further steps when the thread is free again.
  phoneStores.preferences!.set('is_agree_privacy_agreement_version', '3');
  const booted = initPlugins();
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 10_500);
  await booted;
  expect(Global.isAgreePrivacyAgreement()).toBe(PrivacyAgreementStatus.none);
});
