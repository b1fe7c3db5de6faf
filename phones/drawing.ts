// Counts what React renders. Import this before the app: the renderer looks for the DevTools hook when it is loaded.

interface Fiber {
  tag: number;
  flags: number;
  type: unknown;
  child: Fiber | null;
  sibling: Fiber | null;
  return: Fiber | null;
  alternate: Fiber | null;
}

const HOST_VIEW = 5;
const PERFORMED_WORK = 1;

export interface Drawing {
  commits: number;
  /** Number of rendered components, by the page or tab that contains them. */
  pages: Map<string, number>;
}

let drawing: Drawing = { commits: 0, pages: new Map() };

const nameOf = (type: unknown) => (type as { name?: string } | null)?.name ?? '';

function pageAround(fiber: Fiber) {
  let it: Fiber | null = fiber;
  while (it && !/(Page|Tab)$/.test(nameOf(it.type))) it = it.return;
  return it ? nameOf(it.type) : 'none';
}

/** Counts the components that React has rendered. A subtree that React has skipped still has the same child fiber. */
function note(fiber: Fiber | null) {
  for (let it = fiber; it; it = it.sibling) {
    if (it.flags & PERFORMED_WORK && it.tag !== HOST_VIEW) {
      const page = pageAround(it);
      drawing.pages.set(page, (drawing.pages.get(page) ?? 0) + 1);
    }
    if (it.child !== it.alternate?.child) note(it.child);
  }
}

Object.assign(globalThis, {
  __REACT_DEVTOOLS_GLOBAL_HOOK__: {
    supportsFiber: true,
    renderers: new Map(),
    inject: () => 1,
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
    onCommitFiberRoot(_: number, root: { current: Fiber }) {
      drawing.commits++;
      note(root.current);
    },
  },
});

/** Counts the renders while `act` runs. */
export async function drawnDuring(act: () => Promise<unknown>): Promise<Drawing> {
  const own = (drawing = { commits: 0, pages: new Map() });
  await act();
  return own;
}
