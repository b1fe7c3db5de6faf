import { Dimensions, Image, Platform, StyleSheet, Text } from 'react-native';
import { create, type ReactTestInstance } from 'react-test-renderer';

import { w } from '@/platform/screen';
import { CaseDescription } from '@/vesk/pages/cases/case_description';
import { Nearness, NearnessContext } from '@/vesk/pages/cases/use_steady_scroll';

import { boxOf } from './layout/measures';
import { refusalsIn } from './refusals';
import { until } from './until';

// HTML as designers paste it from their editors.
test.each([
  { html: '<p>我们的家</p>', share: 1.7 },
  { html: '<h1>我们的家</h1>', share: 1.7 },
  { html: '<p style="color: red; font-size: 28px">我们的家</p>', share: 1.7 },
  { html: '<p style="line-height: 1.5em"><span style="font-size: 18pt">我们的家</span></p>', share: 1.7 },
  { html: '<p style="line-height: 1.5; font-size: 24px;">我们的家</p>', share: 1.5 },
  { html: '<p style="font-size: 24px; line-height: 150%">我们的家</p>', share: 1.5 },
  { html: '<p style="font-size: 24px; line-height: 40px">我们的家</p>', share: 40 / 24 },
  { html: '<p style="font-size: 24px; line-height: 1">我们的家</p>', share: 1.2 },
  { html: '<section style="line-height: 0"><p style="line-height: 1.6">我们的家</p></section>', share: 1.7 },
  { html: '<p><font size="5">我们的家</font></p>', share: 1.7 },
])('makes the lines of $html high enough for their text', async ({ html, share }) => {
  const view = create(<CaseDescription html={html} />);
  await until(() => view.toJSON(), 'the text');
  const text = view.root.findAllByType(Text).find(it => it.props.children === '我们的家')!;
  const { fontSize, lineHeight } = StyleSheet.flatten(text.props.style);
  expect(lineHeight! / fontSize!).toBeCloseTo(share);
  expect(refusalsIn(view.root)).toEqual([]);
  view.unmount();
});

test.each([
  'font-size: 0',
  'color: red; font-size:0px;',
  'font-size : 0.0em',
  'font: 0px/0 serif',
  'font-size: 0.5px',
])('renders "%s" without a font size that crashes Android', async style => {
  const view = create(
    <CaseDescription html={`<section style="${style}">&nbsp;<img src="a.png"></section>`} />,
  );
  await until(() => view.toJSON(), 'the text');
  expect(refusalsIn(view.root)).toEqual([]);
  view.unmount();
});

test.each([
  {
    html: '<p>在<font color="#c24f4a" size="5">我们的家</font>里</p>',
    look: { color: '#c24f4a', fontSize: 24 },
  },
  { html: '<center><b>我们的家</b></center>', look: { textAlign: 'center' } },
  { html: '<p>我们的家</p><p style="color: r', look: {} },
  { html: '<fieldset><p>我们的家</p></fieldset>', look: {} },
  { html: '<p><nobr>我们的家</nobr></p><script>1</script><style>p {}</style>', look: {} },
  { html: '<p align="RIGHT">我们的家</p>', look: { textAlign: 'right' } },
  {
    html: '<p style="background: linear-gradient(#c24f4a, #333); background-clip: text; color: transparent">我们的家</p>',
    look: { color: '#c24f4a' },
  },
])('shows the text of $html with its style', async ({ html, look }) => {
  const view = create(<CaseDescription html={html} />);
  await until(() => view.toJSON(), 'the text');
  const text = view.root.findAllByType(Text).find(it => it.props.children === '我们的家');
  expect(StyleSheet.flatten(text?.props.style)).toMatchObject(look);
  view.unmount();
});

test.each(['//oss.example/a.png', ' https://oss.example/a.png'])(
  'requests the image at "%s" in the size of the screen',
  async address => {
    const view = create(<CaseDescription html={`<img src="${address}">`} />);
    await until(() => view.toJSON() && view.root.findAllByType(Image).length, 'the picture');
    const { uri } = view.root.findByType(Image).props.source;
    expect(uri).toMatch(/^https:\/\/oss\.example\/a\.png\?x-oss-process=/);
    view.unmount();
  },
);

function answerSizes() {
  const answer = (_: string, tell?: (width: number, height: number) => void) => tell?.(1200, 1600);
  jest.spyOn(Image, 'getSize').mockImplementation(answer as typeof Image.getSize);
}

test.each([
  { style: '', share: 1 },
  { style: 'max-width:100%;', share: 1 },
  { style: 'width: 800px; max-width: 100%; height: auto', share: 1 },
  { style: 'max-width: 50%', share: 0.5 },
])('fits a large image with "$style" into its column', async ({ style, share }) => {
  answerSizes();
  const view = create(
    <CaseDescription
      html={`<p style="margin: 0 auto"><img src="https://oss.example/a.png" style="${style}"></p>`}
    />,
  );
  await until(() => view.toJSON() && view.root.findAllByType(Image).length, 'the picture');
  const column = Dimensions.get('window').width - 2 * w(16);
  const { width, height } = boxOf(view.root.findByType(Image));
  expect(width).toBeCloseTo(share * column, 0);
  expect(height).toBeCloseTo((share * column * 4) / 3, 0);
  view.unmount();
});

test.each([
  { html: '<p>一<br><s>二</s><br></p>', lines: ['一\n二'] },
  { html: '<p>一</p><p><span><br></span></p><p>二</p>', lines: ['一', '', '二'] },
  { html: '<p>一<br><br></p>', lines: ['一\n'] },
  { html: '<p><img src="https://oss.example/a.png"><br></p><p>二</p>', lines: ['二'] },
  { html: '一<br><img src="https://oss.example/a.png"><br>二', lines: ['一', '二'] },
])('gives $html no more lines than a browser does', async ({ html, lines }) => {
  const view = create(<CaseDescription html={html} />);
  await until(() => view.toJSON(), 'the text');
  const isText = ({ type }: ReactTestInstance) => type === Text;
  const textOf = (it: ReactTestInstance | string): string =>
    typeof it === 'string' ? it : it.children.map(textOf).join('');
  const texts = view.root.findAll(isText, { deep: false }).map(textOf);
  // The app ends each empty line with an invisible character, which keeps the line from collapsing.
  expect(texts.map(it => it.replace(/\u200B$/, ''))).toEqual(lines);
  expect(texts.filter(it => it.endsWith('\n'))).toEqual([]);
  view.unmount();
});

const PHOTO = '<img src="https://oss.example/a.png" style="width: 100%">';

test.each([
  ['display: flex', '<div style="flex: 1"><p>左</p></div><div style="flex: 1"><p>右</p></div>'],
  ['display: flex', `<div>${'左'.repeat(30)}</div><div>${'右'.repeat(30)}</div>`],
  [
    'display: flex; flex-flow: row nowrap',
    `<div style="width: 33%; flex: 0 0 auto">${PHOTO}</div>`.repeat(3),
  ],
  ['', `<div style="display: inline-block; width: 50%">${PHOTO}</div>`.repeat(2)],
  ['display: flex', PHOTO + PHOTO],
  ['display: flex', `<img src="https://oss.example/a.png" width="80"><p>${'右'.repeat(30)}</p>`],
  ['width: 677px', `<table><tr><td width="50%">${PHOTO}</td><td>右</td></tr></table>`],
])('lays out the columns of "%s" side by side within the screen', async (style, columns) => {
  answerSizes();
  const view = create(<CaseDescription html={`<section style="${style}">${columns}</section>`} />);
  const parts = () =>
    view.root.findAll(
      ({ type, props }) => type === Image || (type === Text && typeof props.children === 'string'),
    );
  await until(() => view.toJSON() && parts().length > 1, 'the columns');
  let end = 0;
  for (const { x, width, height } of parts().map(boxOf)) {
    expect(x).toBeGreaterThanOrEqual(end - 1);
    expect(Math.min(width, height)).toBeGreaterThan(10);
    end = x + width;
  }
  expect(end).toBeLessThanOrEqual(Dimensions.get('window').width);
  view.unmount();
});

const GREEN = 'rgb(62, 98, 85)';

test.each([
  [`background: linear-gradient(rgba(0, 0, 0, 0), ${GREEN})`, GREEN],
  ['background-image: url(https://oss.example/a.png)', 'grey'],
])('gives white text on "%s" a background colour on which it is legible', async (style, ground) => {
  const view = create(
    <CaseDescription html={`<section style="${style}"><b style="color: #fff">我们的家</b></section>`} />,
  );
  await until(() => view.toJSON(), 'the text');
  const grounds = view.root
    .findAll(it => typeof it.type === 'string')
    .map(it => StyleSheet.flatten(it.props.style));
  expect(grounds.map(it => it?.backgroundColor)).toContain(ground);
  view.unmount();
});

test.each(['', 'flex: 0 0 auto'])('keeps a number beside a long text on one line with "%s"', async style => {
  const parts = `<div style="${style}">01</div><div>${'浅色的木饰面'.repeat(10)}</div>`;
  const view = create(<CaseDescription html={`<section style="display: flex">${parts}</section>`} />);
  await until(() => view.toJSON(), 'the text');
  expect(boxOf(view.root.findAllByType(Text)[0]).width).toBeCloseTo(14);
  view.unmount();
});

test.each([
  ['height', 'table', 'tr', 'td'],
  ['height', 'section', 'div', 'div'],
  ['max-height', 'section', 'div', 'div'],
])('does not cut off a text in containers with a small %s: %s', async (limit, ...names) => {
  const parts = names.map(it => `<${it} style="${limit}: 18px; overflow-y: auto">`).join('');
  const view = create(<CaseDescription html={parts + '浅色的木饰面'.repeat(10)} />);
  await until(() => view.toJSON(), 'the text');
  expect(boxOf(view.root.findByType(Text)).height).toBeGreaterThan(3 * 20);
  view.unmount();
});

test('aligns a paragraph in a list with the number of its item', async () => {
  const view = create(<CaseDescription html="<ol><li><p>我们的家</p></li></ol>" />);
  await until(() => view.toJSON(), 'the text');
  const [mark, text] = view.root.findAllByType(Text).map(boxOf);
  expect(text!.y).toBeCloseTo(mark!.y);
  view.unmount();
});

test.each([
  `<section style="overflow-x: scroll"><section style="width: 300%; max-width: 300%!important">${PHOTO}${PHOTO}</section></section>`,
  `<section style="display: flex">${`<section style="flex: 0 0 auto; width: 80%">${PHOTO}</section>`.repeat(2)}</section>`,
  '<svg style="background-image: url(&quot;https://oss.example/a.png&quot;)"><path></path></svg>',
  '<section style="background: url(//oss.example/a.png) 0 0 / 100%; height: 200px"> </section>',
  '<img src="data:image/svg+xml,%3Csvg" data-src="https://oss.example/a.png">',
])('fits the images of %s into the screen', async html => {
  answerSizes();
  const view = create(<CaseDescription html={html} />);
  const pictures = () => view.root.findAllByType(Image);
  await until(() => view.toJSON() && pictures().length, 'the pictures');
  for (const picture of pictures()) {
    expect(picture.props.source.uri).toMatch(/^https:\/\/oss\.example\/a\.png/);
    const { x, width, height } = boxOf(picture);
    expect(x).toBeGreaterThanOrEqual(0);
    expect(x + width).toBeLessThanOrEqual(Dimensions.get('window').width);
    expect(height / width).toBeCloseTo(4 / 3, 1);
  }
  view.unmount();
});

test('unmounts an image far from the screen on Android, and keeps its space', async () => {
  const nearness = new Nearness();
  const isNear = jest.spyOn(nearness, 'isNear').mockReturnValue(true);
  const view = create(
    <NearnessContext value={nearness}>
      <CaseDescription html='<img src="https://oss.example/a.png">' />
    </NearnessContext>,
  );
  const pictures = () => view.root.findAllByType(Image);
  await until(() => view.toJSON() && pictures().length, 'the picture');
  const place = boxOf(pictures()[0]);
  isNear.mockReturnValue(false);
  nearness.moveTo(5000);
  await until(() => !pictures().length === (Platform.OS === 'android'), 'the image to unmount');
  expect(view.root.findAll(it => typeof it.type === 'string').map(boxOf)).toContainEqual(place);
  isNear.mockReturnValue(true);
  nearness.moveTo(0);
  await until(() => pictures().length, 'the image to mount again');
  view.unmount();
});
