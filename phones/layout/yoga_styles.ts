import type { Node } from 'yoga-layout/load';

const ALIGN = [
  'auto',
  'flex-start',
  'center',
  'flex-end',
  'stretch',
  'baseline',
  'space-between',
  'space-around',
  'space-evenly',
];
const JUSTIFY = ['flex-start', 'center', 'flex-end', 'space-between', 'space-around', 'space-evenly'];
const EDGES = { Left: 0, Top: 1, Right: 2, Bottom: 3, Start: 4, End: 5, Horizontal: 6, Vertical: 7, '': 8 };

const oneOf = (names: string[], value: unknown, otherwise: number) => {
  const index = names.indexOf(String(value));
  return index < 0 ? otherwise : index;
};
const isLength = (value: unknown) => typeof value === 'number' || /^(auto|-?[\d.]+%)$/.test(String(value));
const length = (value: unknown) => (isLength(value) ? (value as number | 'auto' | `${number}%`) : undefined);
const plain = (value: unknown) => (value === 'auto' ? undefined : (length(value) as number | `${number}%`));
const number = (value: unknown) => (typeof value === 'number' ? value : NaN);
const ratio = (value: unknown) => {
  const [width, height = 1] = String(value).split('/').map(Number);
  return width! / height;
};

/** Sets each style on a Yoga node; `undefined` restores the default. */
export const SETTERS: Record<string, (node: Node, value: unknown) => void> = {
  display: (it, v) => it.setDisplay(oneOf(['flex', 'none', 'contents'], v, 0)),
  position: (it, v) => it.setPositionType(oneOf(['static', 'relative', 'absolute'], v, 1)),
  flexDirection: (it, v) =>
    it.setFlexDirection(oneOf(['column', 'column-reverse', 'row', 'row-reverse'], v, 0)),
  flexWrap: (it, v) => it.setFlexWrap(oneOf(['nowrap', 'wrap', 'wrap-reverse'], v, 0)),
  alignItems: (it, v) => it.setAlignItems(oneOf(ALIGN, v, 4)),
  alignSelf: (it, v) => it.setAlignSelf(oneOf(ALIGN, v, 0)),
  alignContent: (it, v) => it.setAlignContent(oneOf(ALIGN, v, 1)),
  justifyContent: (it, v) => it.setJustifyContent(oneOf(JUSTIFY, v, 0)),
  overflow: (it, v) => it.setOverflow(oneOf(['visible', 'hidden', 'scroll'], v, 0)),
  flex: (it, v) => it.setFlex(number(v)),
  flexGrow: (it, v) => it.setFlexGrow(number(v)),
  flexShrink: (it, v) => it.setFlexShrink(number(v)),
  flexBasis: (it, v) => it.setFlexBasis(length(v)),
  aspectRatio: (it, v) => it.setAspectRatio(ratio(v)),
  width: (it, v) => it.setWidth(length(v)),
  height: (it, v) => it.setHeight(length(v)),
  minWidth: (it, v) => it.setMinWidth(plain(v)),
  minHeight: (it, v) => it.setMinHeight(plain(v)),
  maxWidth: (it, v) => it.setMaxWidth(plain(v)),
  maxHeight: (it, v) => it.setMaxHeight(plain(v)),
  gap: (it, v) => it.setGap(2, plain(v)),
  columnGap: (it, v) => it.setGap(0, plain(v)),
  rowGap: (it, v) => it.setGap(1, plain(v)),
  inset: (it, v) => it.setPosition(8, plain(v)),
};
for (const [name, edge] of Object.entries(EDGES)) {
  SETTERS[`margin${name}`] = (it, v) => it.setMargin(edge, length(v));
  SETTERS[`padding${name}`] = (it, v) => it.setPadding(edge, plain(v));
  SETTERS[`border${name}Width`] = (it, v) => it.setBorder(edge, number(v));
  if (edge < 6) SETTERS[name.toLowerCase()] = (it, v) => it.setPosition(edge, plain(v));
}
