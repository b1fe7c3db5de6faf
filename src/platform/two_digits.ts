/** A part of a clock or a date: 5 is "05". */
export const twoDigits = (value: number) => String(value).padStart(2, '0');
