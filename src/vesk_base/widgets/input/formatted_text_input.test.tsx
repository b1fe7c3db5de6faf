/*
 * Checks that the input applies its formatters to typed text but leaves an unfinished IME
 * composition alone. `Form` holds the value as a parent would, so the tests can compare what the
 * field shows with what the parent has heard.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';

import { allowOnly, limitLength } from '../../utils/text_formatters';
import { FormattedTextInput } from './formatted_text_input';

/**
 * Is not emptied between tests, so they only look at the last entry.
 */
const heard: string[] = [];

/**
 * By default only Chinese characters pass. The button clears the value from outside, without
 * `onChangeText`.
 */
function Form({ formatters = [allowOnly(/[\u4E00-\u9FA5]/)] }) {
  const [text, setText] = useState('');
  const onChangeText = (it: string) => {
    heard.push(it);
    setText(it);
  };
  return (
    <>
      <FormattedTextInput value={text} onChangeText={onChangeText} formatters={formatters} />
      <button onClick={() => setText('')} />
    </>
  );
}

const field = () => screen.getByRole<HTMLInputElement>('textbox');
const type = (value: string, isComposing: boolean) =>
  fireEvent.input(field(), { target: { value }, isComposing });

it('does not change the text during an IME composition', () => {
  render(<Form />);
  type('好x', false);
  expect(field().value).toBe('好');

  fireEvent.compositionStart(field());
  type('好n', true);
  type("好ni'hao", true);
  expect(field().value).toBe("好ni'hao");
  // The parent still has the text from before the composition.
  expect(heard.at(-1)).toBe('好');

  // The composition's end applies the formatter, which drops the 1.
  type('好你好1', true);
  fireEvent.compositionEnd(field());
  expect(field().value).toBe('好你好');
  expect(heard.at(-1)).toBe('好你好');
});

it('clears the field when `value` is cleared during an IME composition', () => {
  render(<Form />);
  type('好n', true);
  fireEvent.click(screen.getByRole('button'));
  expect(field().value).toBe('');
});

it('removes the invisible characters that contacts put around a number before it limits the length', () => {
  render(<Form formatters={[limitLength(11)]} />);
  // Limiting first would count the invisible character in front, and cut off the final 2.
  type('\u202D13800001002\u202C', false);
  expect([field().value, heard.at(-1)]).toEqual(['13800001002', '13800001002']);
});
