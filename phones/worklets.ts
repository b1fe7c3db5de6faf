interface Worklet {
  name: string;
  __workletHash?: number;
  __closure?: Record<string, unknown>;
  __initData?: { code: string; location?: string };
}

const isWorklet = (it: unknown): it is Worklet => typeof it === 'function' && '__workletHash' in it;

/** Finds in a worklet, and in those that it captures, code that would throw on the UI thread. */
export function faultsOfWorklet(worklet: unknown, seen = new Set<unknown>()): string[] {
  if (!isWorklet(worklet) || seen.has(worklet)) return [];
  seen.add(worklet);
  const { code = '', location = '' } = worklet.__initData ?? {};
  if (location.includes('node_modules')) return [];
  const parameters = code.slice(0, code.indexOf('){const{'));
  return Object.entries(worklet.__closure ?? {}).flatMap(([name, value]) => {
    // The Worklets plugin unpacks captured variables in the body, so a parameter's default value cannot use them.
    if (new RegExp(`=${name}\\b`).test(parameters))
      return [`${location}: the captured ${name} is a parameter's default`];
    const isCalled = new RegExp(`(?<![.\\w])${name}(\\?\\.)?\\(`).test(code);
    if (isCalled && !isWorklet(value) && !libraryFunctions.has(value))
      return [`${location}: a worklet calls the plain function ${name}`];
    return faultsOfWorklet(value, seen);
  });
}

/** Functions of the animation libraries. Their Jest mocks lack the mark of a worklet. */
const libraryFunctions = new Set<unknown>();

/** Wraps an animation library so that its hooks report faulty worklets. */
export function watched(library: Record<string, unknown>): object {
  const own: Record<string, unknown> = {};
  return new Proxy(library, {
    get(_, name: string) {
      const member = library[name];
      libraryFunctions.add(member);
      if (typeof member !== 'function' || !/^(use[A-Z]|scheduleOnUI|runOnUI)/.test(name)) return member;
      return (own[name] ??= (...args: unknown[]) => {
        const given = args.flatMap(it => (it?.constructor === Object ? Object.values(it) : [it]));
        for (const fault of given.flatMap(it => faultsOfWorklet(it))) console.error(fault);
        return member(...args);
      });
    },
  });
}
