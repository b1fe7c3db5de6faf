import assert from 'node:assert/strict';

import { journey } from './harness';

journey('a web page asks, the app answers', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  const page = phone.page.frameLocator('iframe[title="网页"]');
  await page.getByText('getAccessToken').tap();
  await page.getByText(/_APP_EVENT_onNeedToken\("[^"]+"\)/).waitFor();
  await page.getByText('getLoginUserInfo').tap();
  await page.getByText(/_APP_EVENT_onLoginUserInfo\(\{/).waitFor();
});
