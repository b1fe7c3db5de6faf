import { render, screen } from '@testing-library/react';

import { liveHosts } from '../../../../../sandbox/seed/live/lives';
import { withSandbox } from '../../../../../sandbox/testing';
import { DesignerHomeVM } from './designer_home_vm';
import { HomeInformation } from './home_information';

withSandbox();

test.each([
  ['a designer whom customers have praised', 3001, true],
  ['the host of a live whom nobody has evaluated yet', liveHosts[0]!.id!, false],
])('%s', async (_, userId, isPraised) => {
  const model = new DesignerHomeVM(userId);
  await model.initData();
  render(<HomeInformation model={model} />);
  expect(screen.getByText(model.info!.nickName!)).toBeTruthy();
  expect(screen.queryByText(/好评率/) !== null).toBe(isPraised);
  model.dispose();
});
