/** The rooms of the design cases: each is a picture, named after its room and style. */
const ROOMS = {
  livingRoom: {
    cream: { plant: 'olive', base: 'drum', arms: 'round' },
    japandi: { wide: true, wall: 'slats', window: 'right', art: 'none', plant: 'olive' },
    modern: { window: 'back', table: 'stone', base: 'legs', arms: 'box', seats: 3 },
    wabi: { art: 'pair', plant: 'palm', chair: '#A58C74', pot: '#8C7762' },
    luxury: { wide: true, wall: 'panels', table: 'stone', window: 'right', artKind: 'hills', evening: true },
    french: { table: 'stone', plant: 'fig', chair: '#D9B99B' },
    nordic: { wide: true, window: 'right', art: 'pair', rug: 'shapes' },
    chinese: { wall: 'slats', artKind: 'hills', plant: 'olive', arms: 'box' },
    sweet: { window: 'right', art: 'pair', rug: 'shapes', plant: 'palm' },
  },
  tvWall: {
    cream: { wall: 'panels', window: 'right' },
    modern: { wide: true, wall: 'stone' },
    luxury: { wall: 'stone', evening: true, window: 'right' },
    japandi: { wall: 'slats' },
    nordic: { wide: true, wall: 'panels' },
    chinese: { wall: 'panels', window: 'right' },
  },
  bedroom: {
    cream: { wall: 'mouldings', hanging: true },
    japandi: { window: 'right', artKind: 'hills', blanket: '#DAD6C8' },
    modern: { wide: true, hanging: true, artKind: 'lines', blanket: '#C9CCCE', head: '#6F7478' },
    wabi: { wall: 'none', artKind: 'lines', blanket: '#C3B29C', plant: 'palm' },
    luxury: { evening: true, hanging: true, blanket: '#D8CEC2', head: '#2F4A53' },
    french: { wide: true, window: 'right', blanket: '#F3EBDD', head: '#C98A6B' },
    nordic: { wall: 'none', blanket: '#F2F3F1', artKind: 'shapes', window: 'right' },
    chinese: { wide: true, wall: 'slats', artKind: 'hills', blanket: '#EDE5D6' },
    sweet: { wall: 'none', hanging: true, blanket: '#FAF0EA', artKind: 'shapes' },
  },
  diningRoom: {
    cream: { round: true, table: 'stone' },
    japandi: { wall: 'slats', window: 'right', wide: true },
    modern: { table: 'stone', wall: 'panels', plant: 'olive' },
    wabi: { round: true, window: 'right', plant: 'olive', bloom: '#C9A27E' },
    luxury: { wide: true, table: 'stone', evening: true, artKind: 'hills' },
    french: { round: true, bloom: '#E39B8B' },
    nordic: { window: 'right' },
    sweet: { round: true, wide: true, bloom: '#E9A9A0', plant: 'fig' },
  },
  kitchen: {
    cream: { fronts: '#E9DFCF', window: 'right' },
    japandi: { upper: '#EDE8DF', island: true, islandFront: '#EDE8DF' },
    modern: { wide: true, fronts: '#4A4F54', upper: '#D9DADA', splash: 'stone', islandFront: '#8B5E3C' },
    french: { fronts: '#5F7A66', upper: '#F0ECE4', islandFront: '#5F7A66', window: 'right' },
    nordic: { fronts: '#8FA6B2', upper: '#F4F5F3', tile: '#F6F6F3', islandFront: '#F4F5F3' },
    luxury: { wide: true, fronts: '#EAE5DD', upper: '#5B4234', splash: 'stone', islandFront: '#2F4A53', window: 'right' },
    sweet: { fronts: '#EFC9BE', upper: '#FAF3EE', tile: '#FDF9F4', islandFront: '#A9CDBF' },
  },
  bathroom: {
    cream: { roundMirror: true, tile: '#E9DCC8', grout: '#CDBFA9', size: [0.3, 0.3], window: 'right' },
    japandi: { tile: '#D9D2C4', size: [0.6, 1.2] },
    modern: { wide: true, tile: '#8E9294', ground: '#C9CACA', size: [0.6, 0.6], grout: '#6F7375' },
    wabi: { roundMirror: true, tile: '#B9A791', ground: '#C4B6A4', window: 'right' },
    luxury: { tile: '#3D5A60', size: [0.1, 0.2], shifted: true, grout: '#6E8589', roundMirror: true },
    french: { tile: '#7C9A84', size: [0.075, 0.15], shifted: true, grout: '#E5E0D4', half: true, wide: true },
    nordic: { tile: '#F3F4F2', size: [0.15, 0.15], grout: '#B4BDC0', ground: '#9FB0B8', window: 'right' },
  },
  study: {
    cream: { window: 'right', plant: 'olive' },
    japandi: { wide: true, artKind: 'lines' },
    modern: { wall: 'panels', artKind: 'shapes', evening: true },
    french: { window: 'right', artKind: 'hills' },
    nordic: { artKind: 'shapes', plant: 'palm' },
    chinese: { wide: true, wall: 'slats', artKind: 'hills', window: 'right' },
  },
  childrensRoom: {
    sweet: {},
    nordic: { window: 'right', blanket: '#F2C14E' },
    cream: { wide: true, blanket: '#F3EADB' },
    japandi: { window: 'right' },
  },
  dressingRoom: { luxury: { window: 'right' }, cream: {}, japandi: { wide: true }, modern: { window: 'right', evening: true } },
};

const snake = name => name.replace(/[A-Z]/g, it => `_${it.toLowerCase()}`);

export const CASES = Object.entries(ROOMS).flatMap(([room, styles], i) =>
  Object.entries(styles).map(([style, options], j) => ({
    name: `cases/${snake(room)}_${style}`,
    room,
    style,
    options: { seed: i * 11 + j * 5 + 2, ...options },
    size: options.wide ? [640, 480] : [480, 640],
  })),
);
