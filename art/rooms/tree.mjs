/**
 * Sorts triangles into nested boxes by splitting a range of `order` again and again, and returns
 * the tree as flat arrays. `order` is shared by the two inner functions: `add` rearranges a range
 * in place and `bestCut` only reads it, so a node's triangles stay contiguous. Each node has six
 * numbers in `boxes` (low corner, then high corner) and two in `links`: first triangle and count
 * for a leaf, right child and 0 for a split node.
 */
const LEAF = 4;
const FAR = 1e9;

/** Builds a bounding volume hierarchy of the triangles, so that a ray is tested against few of them. */
export function buildTree(corners) {
  const count = corners.length / 9;
  const order = Uint32Array.from({ length: count }, (_, i) => i);
  const low = new Float32Array(count * 3);
  const high = new Float32Array(count * 3);
  const middle = new Float32Array(count * 3);
  for (let i = 0; i < count; i++) {
    for (let axis = 0; axis < 3; axis++) {
      const [a, b, c] = [0, 3, 6].map(corner => corners[i * 9 + corner + axis]);
      low[i * 3 + axis] = Math.min(a, b, c);
      high[i * 3 + axis] = Math.max(a, b, c);
      middle[i * 3 + axis] = (low[i * 3 + axis] + high[i * 3 + axis]) / 2;
    }
  }
  const boxes = [];
  const links = [];

  // Enters the range as a leaf first, then overwrites its links if a split succeeds. The left half
  // must be added before the right one, since its number has to be `node + 1`.
  const add = (from, to) => {
    const node = links.length / 2;
    const box = [FAR, FAR, FAR, -FAR, -FAR, -FAR];
    const spread = [FAR, FAR, FAR, -FAR, -FAR, -FAR];
    for (let i = from; i < to; i++) {
      for (let axis = 0; axis < 3; axis++) {
        const at = order[i] * 3 + axis;
        box[axis] = Math.min(box[axis], low[at]);
        box[axis + 3] = Math.max(box[axis + 3], high[at]);
        spread[axis] = Math.min(spread[axis], middle[at]);
        spread[axis + 3] = Math.max(spread[axis + 3], middle[at]);
      }
    }
    boxes.push(...box);
    links.push(from, to - from);
    const cut = to - from > LEAF && bestCut(from, to, spread);
    if (!cut) return node;
    const part = order.slice(from, to);
    const isLeft = it => middle[it * 3 + cut.axis] < cut.at;
    order.set([...part.filter(isLeft), ...part.filter(it => !isLeft(it))], from);
    const border = from + part.filter(isLeft).length;
    // Rounding can put all triangles on one side; the node then stays a leaf, even with more than
    // `LEAF` triangles.
    if (border === from || border === to) return node;
    add(from, border);
    links[node * 2] = add(border, to); // the left child is the next node
    links[node * 2 + 1] = 0;
    return node;
  };

  /** Finds the split with the lowest surface area cost. */
  const bestCut = (from, to, spread) => {
    let best = null;
    for (let axis = 0; axis < 3; axis++) {
      const size = spread[axis + 3] - spread[axis];
      if (size < 1e-6) continue;
      const bins = Array.from({ length: 12 }, () => ({ n: 0, box: [FAR, FAR, FAR, -FAR, -FAR, -FAR] }));
      for (let i = from; i < to; i++) {
        const it = order[i] * 3;
        // The largest centre would land in bin 12: with a spread from 0 to 6, 6 / 6 * 12 = 12,
        // hence the limit of 11.
        const bin = bins[Math.min(11, Math.floor(((middle[it + axis] - spread[axis]) / size) * 12))];
        bin.n++;
        grow(bin.box, low, high, it);
      }
      for (let cut = 1; cut < 12; cut++) {
        const cost = sideCost(bins.slice(0, cut)) + sideCost(bins.slice(cut));
        if (cost < (best?.cost ?? FAR)) best = { cost, axis, at: spread[axis] + (size * cut) / 12 };
      }
    }
    return best;
  };

  add(0, count);
  return { order, boxes: new Float32Array(boxes), links: new Int32Array(links) };
}

function grow(box, low, high, at) {
  for (let axis = 0; axis < 3; axis++) {
    box[axis] = Math.min(box[axis], low[at + axis]);
    box[axis + 3] = Math.max(box[axis + 3], high[at + axis]);
  }
}

function sideCost(bins) {
  const box = [FAR, FAR, FAR, -FAR, -FAR, -FAR];
  let n = 0;
  for (const bin of bins) {
    if (bin.n) grow(box, bin.box, bin.box.slice(3), 0);
    n += bin.n;
  }
  // An empty side costs `FAR`, so such a cut can't win.
  if (!n) return FAR;
  const [x, y, z] = [0, 1, 2].map(axis => box[axis + 3] - box[axis]);
  return n * (x * y + y * z + z * x);
}
