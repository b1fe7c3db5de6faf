import { FlashList } from '@shopify/flash-list';
import { ScrollView, Text, View } from 'react-native';
import { create } from 'react-test-renderer';

import { ErrorBoundary } from '@/platform/view/error_boundary';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { HiddenTabContext } from '@/vesk_base/widgets/scope';
import { SideScrollView } from '@/vesk_base/widgets/side_scroll_view';
import { CusMsgTemplateOrderEntity } from '@/vesk_im/entity/chat/template_card_entities';
import { OrderCard } from '@/vesk_im/widgets/cards/order_card';

import { layOut } from './layout/measures';
import { refusalsIn } from './refusals';
import { until } from './until';

const controller = new RefreshController();
const List = ({ rows }: { rows: string[] }) => (
  <SmartRefresher controller={controller} onRefresh={() => {}} style={{ height: 300 }}>
    <FlashList
      data={rows}
      keyExtractor={it => it}
      renderItem={({ item }) => <Text style={{ height: 100 }}>{item}</Text>}
    />
  </SmartRefresher>
);

test('shows new rows at the top of a refreshed list instead of keeping the scroll position', async () => {
  const page = create(<List rows={['a', 'b', 'c', 'd']} />);
  await until(() => page.toJSON(), 'the list');
  const shows = (row: string) => () => {
    layOut(page);
    return page.root.findAll(it => it.props.children === row).length;
  };
  /**
   * The positions of FlashList's invisible `ScrollAnchor`. When FlashList moves it, `maintainVisibleContentPosition`
   * scrolls the list by the same distance.
   */
  const anchors = () =>
    page.root
      .findAll(it => (it.type as { name?: string }).name === 'ScrollAnchor')
      .map(it => it.findAll(part => part.props.style?.top)[0]!.props.style.top as number);
  await until(shows('c'), 'the rows');
  const before = anchors();
  page.update(<List rows={['x', 'y', 'a', 'b', 'c', 'd']} />);
  await until(shows('x'), 'the new rows');
  // FlashList corrects its scroll position some renders after new rows have arrived.
  for (let step = 0; step < 10; step++) await until(() => !layOut(page), 'the layout to settle');
  expect(anchors()).toEqual(before);
  page.unmount();
});

test('goes on scrolling a list, or a horizontal list in it, when the finger leaves its area', async () => {
  const page = create(
    <SmartRefresher controller={controller}>
      <ScrollView>
        <SmartRefresher controller={controller}>
          <ScrollView horizontal />
        </SmartRefresher>
      </ScrollView>
    </SmartRefresher>,
  );
  await until(() => page.toJSON(), 'the lists');
  expect(refusalsIn(page.root, { hasGestureRoot: true })).toEqual([]);
  page.unmount();
});

test("lets the products in an order's card scroll, and opens the order when they are tapped", async () => {
  const onClick = jest.fn();
  const order = CusMsgTemplateOrderEntity.fromJson({
    goodsInfoList: [1, 2, 3].map(it => ({ spuName: `Lamp ${it}` })),
    action: { userType: 0 },
  });
  const page = create(<OrderCard order={order} onClick={onClick} />);
  await until(() => page.toJSON(), 'the card');
  expect(refusalsIn(page.root)).toEqual([]);
  page.root
    .findByType(ScrollView)
    .find(it => it.props.onPress)
    .props.onPress();
  expect(onClick).toHaveBeenCalledWith(order.action);
  page.unmount();
});

test('renders only the new rows when rows are appended, and all rows when `extraData` changes', async () => {
  const drawn: string[] = [];
  const list = (rows: string[], version: number) => (
    <SmartRefresher controller={controller} onRefresh={() => {}} style={{ height: 300 }}>
      <FlashList
        data={rows}
        extraData={version}
        keyExtractor={it => it}
        renderItem={({ item }) => {
          drawn.push(`${item}${version}`);
          return <Text style={{ height: 100 }}>{item}</Text>;
        }}
      />
    </SmartRefresher>
  );
  const page = create(list(['a', 'b'], 1));
  const show = async (next: string) => {
    await until(() => page.toJSON() && !layOut(page) && drawn.includes(next), next);
    for (let step = 0; step < 10; step++) await until(() => !layOut(page), 'the layout to settle');
    return [...new Set(drawn.splice(0))].sort();
  };
  await show('b1');
  page.update(list(['a', 'b', 'c'], 1));
  expect(await show('c1')).toEqual(['c1']);
  page.update(list(['a', 'b', 'c'], 2));
  expect(await show('c2')).toEqual(['a2', 'b2', 'c2']);
  page.unmount();
});

test('a refresh that makes a list shorter causes no error', async () => {
  const isTall = (row: string) => row < 'a';
  const list = (rows: string) => (
    <ErrorBoundary>
      <View style={{ height: 300 }}>
        <FlashList
          data={[...rows]}
          keyExtractor={it => it}
          getItemType={it => Number(isTall(it))}
          renderItem={({ item }) => <Text style={{ height: isTall(item) ? 400 : 50 }}>{item}</Text>}
        />
      </View>
    </ErrorBoundary>
  );
  // React renders again after an error, so that the page may look right in the end.
  const onError = jest.spyOn(ErrorBoundary, 'getDerivedStateFromError');
  const page = create(list('a'));
  await until(() => page.toJSON(), 'the list');
  const show = async (rows: string) => {
    page.update(list(rows));
    const texts = () => page.root.findAllByType(Text).map(it => it.props.children);
    await until(() => !layOut(page) && texts().join('') === rows, rows);
  };
  await show('a');
  await show('aBCDef');
  const { onLayout } = page.root.find(it => it.props.index === 5 && it.props.onLayout).props;
  await show('aBDf');
  expect(onError).not.toHaveBeenCalled();
  // In browsers, `onLayout` is called after a timeout. Meanwhile the row may have been removed.
  onLayout({ nativeEvent: { layout: { width: 300, height: 50 } } });
  page.unmount();
});

test.each([false, true])(
  'a tap on the status bar scrolls a list to its top unless its tab is hidden; hidden: %s',
  async isHidden => {
    const page = create(
      <HiddenTabContext value={isHidden}>
        <List rows={['a']} />
      </HiddenTabContext>,
    );
    await until(() => page.toJSON(), 'the list');
    expect(page.root.findByType(ScrollView).props.scrollsToTop).toBe(!isHidden);
    page.unmount();
  },
);

test('scrolls back a horizontal list that has become shorter than its scroll position', async () => {
  const strip = (cards: string[]) => (
    <SideScrollView style={{ width: 300 }}>
      {cards.map(it => (
        <Text key={it} style={{ width: 200, height: 100 }}>
          {it}
        </Text>
      ))}
    </SideScrollView>
  );
  const page = create(strip(['a', 'b', 'c']));
  await until(() => page.toJSON(), 'the strip');
  const scrollTo = jest.spyOn(page.root.findByType(ScrollView).instance as ScrollView, 'scrollTo');
  for (const [cards, moves] of [
    ['abc', 0],
    ['abcd', 0],
    ['a', 1],
  ] as const) {
    page.update(strip([...cards]));
    await until(() => page.root.findAllByType(Text).length === cards.length && !layOut(page), cards);
    expect(scrollTo).toHaveBeenCalledTimes(moves);
  }
  expect(scrollTo).toHaveBeenCalledWith({ x: 0, animated: false });
  page.unmount();
});
