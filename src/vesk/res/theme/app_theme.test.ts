import { screen } from '@/platform/screen';

import { AppTheme } from './app_theme';

it('a text style scales with the window, and stays the same object until the window is resized', () => {
  const width = jest.spyOn(screen, 'width', 'get').mockReturnValue(375);
  const style = AppTheme.grey6613Height16;
  expect(style).toEqual({ color: '#666666', fontSize: 13, lineHeight: 13 * 1.6 });
  expect(AppTheme.grey6613Height16).toBe(style);
  width.mockReturnValue(750);
  expect(AppTheme.grey6613Height16).toEqual({ color: '#666666', fontSize: 26, lineHeight: 26 * 1.6 });
});
