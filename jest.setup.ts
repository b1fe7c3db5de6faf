// React's own test mode warns about every change outside of `act`; the tests wait for what they expect instead.
beforeEach(() => {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
});

class NoResizeObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}
globalThis.ResizeObserver ??= NoResizeObserver;

// The animation library asks a browser whether its user wants less motion.
if (typeof document !== 'undefined') window.matchMedia ??= () => ({ matches: false }) as MediaQueryList;
