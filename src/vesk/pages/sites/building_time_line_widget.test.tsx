/*
 * Renders the timeline with a single stage and looks for the tilde of a date range, which appears
 * only if both dates are set.
 */
import { render, screen } from '@testing-library/react';

import { Types } from '../../entity/progress/online_watcher_progress_entity';
import { BuildingTimeLineWidget } from './building_time_line_widget';

test.each([
  ['has finished', new Date(2026, 9, 24), new Date(2026, 9, 25), '10.24～10.25'],
  ['has begun', new Date(2026, 9, 24), 0, null],
  ['has not begun', 0, 0, null],
])('shows dates only for a finished stage; tried with one that %s', (_, start, finish, dates) => {
  // Number() turns a Date into milliseconds and leaves 0 as it is; month 9 is October.
  const stage = Types.fromJson({ name: '拆改工程', startDate: Number(start), finishDate: Number(finish) });
  render(<BuildingTimeLineWidget recordId={1} types={[stage]} boxColor="white" />);
  expect(screen.queryByText(/～/)?.textContent ?? null).toBe(dates);
});
