const LINE_LIMIT = 1000;

/** Splits a text into blocks of about 1000 characters. Breaks only between lines, unless a line itself is longer. */
function* wrapLines(text: string): Generator<string> {
  let block = '';
  for (const line of text.split('\n')) {
    for (let start = 0; start < line.length; start += LINE_LIMIT) {
      const piece = line.slice(start, start + LINE_LIMIT);
      if (block.length + piece.length > LINE_LIMIT) {
        yield block;
        block = '';
      }
      block += `${piece}\n`;
    }
  }
  if (block) yield block;
}

/** Prints one entry. The consoles of phones truncate long lines, so it is split into blocks. */
export function printWrapped(line: string, print: (text: string) => void = console.log) {
  if (line.length <= LINE_LIMIT) print(line);
  else for (const block of wrapLines(line)) print(block);
}

/** Logs to the debug console, with a tag: verbose messages only while debugging, errors always. */
export class LogUtil {
  static tag = '###LOG_TAG###';
  static debuggable = false;

  static v(message: unknown, { tag }: { tag?: string } = {}) {
    if (LogUtil.debuggable) LogUtil.printLog(tag, '  v  ', message);
  }

  static e(message: unknown) {
    LogUtil.printLog(undefined, '  e  ', message);
  }

  private static printLog(tag: string | undefined, level: string, message: unknown) {
    printWrapped(`${tag || LogUtil.tag} ${level} ${String(message)}`);
  }
}
