/** A script that calls a function of the web page, if the page has defined it. */
const call = (name: string, argument: string) => `typeof ${name}==='function'&&${name}(${argument});`;

export const callWithJson = (name: string, value: unknown) => call(name, asScript(value));

/** For functions that expect a string: null becomes "null". */
export const callWithText = (name: string, value: string | null) => call(name, asScript(String(value)));

/** JSON allows these two line separators in a string; in older web views they are a syntax error in a script. */
const asScript = (value: unknown) =>
  JSON.stringify(value).replaceAll('\u2028', '\\u2028').replaceAll('\u2029', '\\u2029');
