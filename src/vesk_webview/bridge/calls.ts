/** Calls of functions that the web page has defined; a page without the function ignores them. */
const call = (name: string, argument: string) => `typeof ${name}==='function'&&${name}(${argument});`;

export const callWithJson = (name: string, value: unknown) => call(name, asScript(value));

/** The page's function takes a text, whatever the value is. */
export const callWithText = (name: string, value: string | null) => call(name, asScript(String(value)));

/** These two end a line in older scripts, though not in JSON. */
const asScript = (value: unknown) =>
  JSON.stringify(value).replaceAll('\u2028', '\\u2028').replaceAll('\u2029', '\\u2029');
