/** A script that calls a function of the web page, if the page has defined it. */
const call = (name: string, argument: string) => `typeof ${name}==='function'&&${name}(${argument});`;

export const callWithJson = (name: string, value: unknown) => call(name, asScript(value));

/** For functions that expect a string: null becomes "null". */
export const callWithText = (name: string, value: string | null) => call(name, asScript(String(value)));

/** Escapes two line separators: JSON allows them in a string, but in older web views they break a script. */
const asScript = (value: unknown) =>
  JSON.stringify(value).replaceAll('\u2028', '\\u2028').replaceAll('\u2029', '\\u2029');
