import { render, screen } from '@testing-library/react';

import { liveHosts } from '../../../../../sandbox/seed/live/lives';
import { withSandbox } from '../../../../../sandbox/testing';
import { DesignerHomeVM } from './designer_home_vm';
import { HomeInformation } from './home_information';

withSandbox();

test.each([
  ['shows the praise rate of a designer with evaluations', 3001, true],
  ['shows no praise rate for a live host without evaluations', liveHosts[0]!.id!, false],
])('%s', async (_, userId, isPraised) => {
  const model = new DesignerHomeVM(userId);
  await model.initData();
  render(<HomeInformation model={model} />);
  expect(screen.getByText(model.info!.nickName!)).toBeTruthy();
  expect(screen.queryByText(/好评率/) !== null).toBe(isPraised);
  model.dispose();
});
