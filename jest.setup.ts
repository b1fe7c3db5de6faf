// Otherwise React warns about every update outside of `act`. The tests wait for the expected result instead.
beforeEach(() => {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
});

class NoResizeObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}
globalThis.ResizeObserver ??= NoResizeObserver;

// Reanimated asks `matchMedia` whether the user prefers reduced motion. Jest's browser environment lacks it.
if (typeof document !== 'undefined') window.matchMedia ??= () => ({ matches: false }) as MediaQueryList;
