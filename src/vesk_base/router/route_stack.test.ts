/*
 * Checks the order of the open routes, what pages are told about it, and which result each closed
 * route gets. Each test builds its own `RouteStack`, so nothing carries over. Routes opened
 * without options are pages that hide what is below them.
 */
import { AppRoute, type RouteOptions } from './app_route';
import { type RouteAware, RouteStack } from './route_stack';

const open = (stack: RouteStack, name: string, options?: RouteOptions) => {
  const route = new AppRoute({ name, arguments: null }, () => null, options);
  stack.push(route);
  return route;
};

const names = (stack: RouteStack) => stack.routes.map(it => it.settings.name).join(' ');

/**
 * Turns each callback into one line of a log. Listeners can share a log, which then also shows the
 * order between pages.
 */
function listener(log: string[], name: string): RouteAware {
  const say = (what: string) => () => void log.push(`${name} ${what}`);
  return { didPush: say('shown'), didPushNext: say('covered'), didPopNext: say('back'), didPop: say('gone') };
}

const popup = { kind: 'popup', seeThrough: true } as const;

test('`remove` closes a route anywhere in the stack, and ignores a closed one', async () => {
  const stack = new RouteStack();
  open(stack, 'a');
  const overlay = open(stack, 'overlay');
  // Opened without options, this counts as a page despite its name, so it does not close along
  // with `overlay`.
  open(stack, 'dialog');

  stack.remove(overlay, 'result');
  stack.remove(overlay, 'second');

  expect(names(stack)).toBe('a dialog');
  await expect(overlay.closed).resolves.toBe('result');
});

test('neither `remove` nor `popUntil` closes the last route', () => {
  const stack = new RouteStack();
  const first = open(stack, 'a');
  stack.remove(first);
  open(stack, 'b');
  open(stack, 'c');
  // No route matches, so the index of -1 is raised to 0 and only the routes after `a` close.
  stack.popUntil(it => it.settings.name === 'nowhere');
  expect(names(stack)).toBe('a');
});

test('a page is told that it is covered by other pages, but not by dialogs', () => {
  const stack = new RouteStack();
  const log: string[] = [];
  stack.subscribe(open(stack, 'a'), listener(log, 'a'));

  const dialog = open(stack, 'dialog', { kind: 'popup' });
  const b = open(stack, 'b');
  stack.subscribe(b, listener(log, 'b'));
  stack.remove(b);
  stack.remove(dialog);

  // `b gone` precedes `a back` because a removal is reported before covered pages are checked
  // again. The dialog leaves no trace, as only routes of the kind `page` cover others.
  expect(log).toEqual(['a shown', 'a covered', 'b shown', 'b gone', 'a back']);
});

test('a page that subscribes late is told at once that it is covered', () => {
  const stack = new RouteStack();
  const log: string[] = [];
  const a = open(stack, 'a');
  const b = open(stack, 'b');
  // `subscribe` starts from "not covered" and compares at once, so `a` learns about `b` although
  // it opened earlier.
  stack.subscribe(a, listener(log, 'a'));
  stack.remove(b);
  expect(log).toEqual(['a shown', 'a covered', 'a back']);
});

test('`pushAndClear` completes the `closed` promise of every closed route', async () => {
  const stack = new RouteStack();
  const gone = [open(stack, 'a'), open(stack, 'b')];
  const root = new AppRoute({ name: 'root', arguments: null }, () => null);
  stack.pushAndClear(root);
  expect(names(stack)).toBe('root');
  await expect(Promise.all(gone.map(it => it.closed))).resolves.toEqual([null, null]);
});

test('opens a page beneath a call that has come in before it', () => {
  const stack = new RouteStack();
  const log: string[] = [];
  open(stack, 'root');
  const call = open(stack, 'call', { outlastsPages: true });
  stack.subscribe(call, listener(log, 'call'));
  const chat = open(stack, 'chat');
  stack.subscribe(chat, listener(log, 'chat'));
  // Neither a plain page nor an app-wide dialog, so it opens on top and belongs to the call.
  // Removing the call closes it too.
  open(stack, 'permission?', { kind: 'popup', seeThrough: true });
  expect(names(stack)).toBe('root chat call permission?');
  stack.remove(call);
  expect([names(stack), log]).toEqual([
    'root chat',
    ['call shown', 'chat shown', 'chat covered', 'call gone', 'chat back'],
  ]);
});

test('shows a call above app-wide dialogs, which stay open beneath it', () => {
  const stack = new RouteStack();
  const update = { ...popup, outlastsPages: true };
  open(stack, 'root');
  open(stack, 'update', update);
  const call = open(stack, 'call', { outlastsPages: true });
  // Goes in at the index of the call, 2, and so lands above `update` but beneath `call`.
  open(stack, 'signed out', update);
  expect(names(stack)).toBe('root update signed out call');
  stack.remove(call);
  expect(names(stack)).toBe('root update signed out');
});

describe('closes the dialogs and sheets of a page with it', () => {
  let stack: RouteStack;
  let page: AppRoute;
  let question: AppRoute;
  // Gives `root checkout question drawer update call hang-up?`. The popups of `checkout` are
  // sought up to `call`, the next page that is not see-through; `update` lies among them but
  // outlasts pages.
  beforeEach(() => {
    stack = new RouteStack();
    open(stack, 'root');
    page = open(stack, 'checkout');
    question = open(stack, 'question', popup);
    // Of the kind `page`, but see-through, so it counts as a sheet of `checkout` and not as the
    // next page.
    open(stack, 'drawer', { seeThrough: true });
    open(stack, 'update', { ...popup, outlastsPages: true });
    open(stack, 'call', { outlastsPages: true });
    open(stack, 'hang-up?', popup);
  });

  test.each([
    [
      'replaced',
      () => stack.replace(page, new AppRoute({ name: 'paid', arguments: null }, () => null)),
      'root paid update call hang-up?',
    ],
    ['closed', () => stack.remove(page), 'root update call hang-up?'],
    [
      'closed by `popUntil`',
      () => stack.popUntil(it => it.settings.name === 'root'),
      'root update call hang-up?',
    ],
  ])('when it is %s', (_, act, expected) => {
    act();
    expect(names(stack)).toBe(expected);
  });

  test('but a dialog closes alone, and only the route that was removed gets the result', async () => {
    stack.remove(question, true);
    expect(names(stack)).toBe('root checkout drawer update call hang-up?');
    await expect(question.closed).resolves.toBe(true);

    // The dialog closes first and the call last, and only the last one gets `over`.
    const dialog = stack.top!;
    const call = stack.routes.at(-2)!;
    stack.remove(call, 'over');
    await expect(Promise.all([dialog.closed, call.closed])).resolves.toEqual([null, 'over']);
  });
});
