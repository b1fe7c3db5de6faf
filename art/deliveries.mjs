// node art/deliveries.mjs: draws the files that the sandbox's services have delivered, the icons of the services, and
// the icon of the camera menu.
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { zipSync } from 'fflate';
import sharp from 'sharp';

/**
 * Doors, windows and rooms are placed in absolute pixels of this square, and the title and the
 * scale line are centred at 500. Another side would therefore crop the drawing or leave a margin,
 * not scale it.
 */
const MEDIA = join(import.meta.dirname, '../sandbox/media');
const SIDE = 1000;

/**
 * The folder must exist before the first call, so the mkdirSync below comes first. A file of the
 * same name is overwritten.
 */
const save = (name, bytes) => writeFileSync(join(MEDIA, 'deliveries', name), bytes);
/**
 * Returns a sharp pipeline that renders once its output is requested. The anchor on the root makes
 * x the middle of each text, and y is its baseline.
 */
const picture = (width, height, content) =>
  sharp(
    Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="Noto Sans CJK SC, sans-serif" text-anchor="middle">${content}</svg>`,
    ),
  );
const box = ([x, y, width, height], more) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" ${more}/>`;
const text = (x, y, size, words, fill = '#333') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}">${words}</text>`;

/** The rooms of the floor plan: name, floor colour, and [x, y, width, height] in pixels, of which 80 are a metre. */
const ROOMS = [
  ['厨房', '#E4ECEF', [100, 150, 240, 200]],
  ['卫生间', '#DDEFF1', [340, 150, 160, 200]],
  ['书房', '#F3E7D3', [500, 150, 200, 200]],
  ['主卫', '#DDEFF1', [700, 150, 200, 200]],
  ['客餐厅', '#F7F1E6', [100, 350, 340, 400]],
  ['过道', '#F7F1E6', [440, 350, 220, 100]],
  ['次卧', '#F3E7D3', [440, 450, 220, 300]],
  ['主卧', '#F3E7D3', [660, 350, 240, 400]],
  ['阳台', '#E5F0DE', [100, 750, 340, 100]],
];
/**
 * Patches of floor colour over the walls. A wall's line is 12 thick and a patch is 16, so nothing
 * of the wall shows: the wall at y = 350 covers 344 to 356, the patch 342 to 358.
 */
const DOORS = [
  [200, 342, 90, 16],
  [365, 342, 60, 16],
  [530, 342, 60, 16],
  [730, 342, 60, 16],
  [432, 358, 16, 84],
  [460, 442, 60, 16],
  [652, 370, 16, 60],
  [170, 742, 200, 16],
  [92, 375, 16, 75],
];
/**
 * As thick as the walls and centred on them: the window at y = 144 fills the wall around y = 150
 * exactly.
 */
const WINDOWS = [
  [160, 144, 120, 12],
  [385, 144, 70, 12],
  [550, 144, 100, 12],
  [765, 144, 70, 12],
  [490, 744, 120, 12],
  [710, 744, 140, 12],
  [130, 844, 280, 12],
];
const FURNITURE = [
  [112, 162, 216, 44],
  [112, 206, 44, 130],
  [352, 162, 136, 50],
  [520, 162, 160, 46],
  [720, 162, 160, 56],
  [190, 400, 130, 70],
  [112, 560, 64, 170],
  [210, 615, 56, 90],
  [402, 570, 26, 150],
  [505, 630, 143, 100],
  [738, 595, 150, 130],
  [842, 365, 46, 150],
];

const furniture = FURNITURE.map(it => box(it, 'rx="8" fill="#FFF" stroke="#B59B77" stroke-width="3"')).join(
  '',
);
/** A lamp in each room, with a wire to the distribution board beside the front door. */
const wiring = ROOMS.map(
  ([, , [x, y, width]]) =>
    `<path d="M125 480H${x + width / 2 - 55}V${y + 32}" fill="none" stroke="#E2574C" stroke-width="2" stroke-dasharray="8 5"/><circle cx="${x + width / 2 - 55}" cy="${y + 32}" r="11" fill="#FFD66B" stroke="#E2574C" stroke-width="3"/>`,
).join('');

/**
 * The order is the stacking order: doors and windows must follow the rooms to cut their walls, and
 * the names come last to stay readable above the layer. Areas divide by 80 × 80 pixels, so the
 * kitchen's 240 × 200 gives 7.5㎡.
 */
const plan = (title, { isTinted = false, layer = '' } = {}) =>
  picture(
    SIDE,
    SIDE,
    [
      box([0, 0, SIDE, SIDE], 'fill="#FFF"'),
      text(500, 90, 40, `幸福里 3幢1801 ${title}`),
      ...ROOMS.map(([, floor, place]) =>
        box(place, `fill="${isTinted ? floor : '#FFF'}" stroke="#3A3F45" stroke-width="12"`),
      ),
      ...DOORS.map(it => box(it, `fill="${isTinted ? '#F7F1E6' : '#FFF'}"`)),
      ...WINDOWS.map(it => box(it, 'fill="#CFE9F5" stroke="#5C9DBD" stroke-width="2"')),
      layer,
      ...ROOMS.map(
        ([name, , [x, y, width, height]]) =>
          text(x + width / 2, y + height / 2, 26, name) +
          text(x + width / 2, y + height / 2 + 26, 18, `${((width * height) / 6400).toFixed(1)}㎡`, '#888'),
      ),
      text(500, 940, 24, '比例 1:80　设计：林屿', '#888'),
    ].join(''),
  );

/** Returns a PDF with a single page that shows the drawing. */
async function pdfOf(drawing) {
  // JPEG has no transparency, hence the flattening. In latin1 each byte is one character, so the
  // string lengths below are byte counts, and the last step restores the same bytes.
  const jpeg = (await drawing.flatten().jpeg({ quality: 70 }).toBuffer()).toString('latin1');
  const stream = (fields, content) =>
    `<< ${fields} /Length ${content.length} >>\nstream\n${content}\nendstream`;
  // The position in this array gives the object number, from 1. References such as "4 0 R" for the
  // image rely on it, so a new object belongs at the end.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 595] /Resources << /XObject << /Plan 4 0 R >> >> /Contents 5 0 R >>',
    stream(
      `/Subtype /Image /Width ${SIDE} /Height ${SIDE} /ColorSpace /DeviceRGB /BitsPerComponent 8 /Filter /DCTDecode`,
      jpeg,
    ),
    stream('', '595 0 0 595 0 0 cm /Plan Do'),
  ];
  // Each offset is noted before its object is appended: the first is 9, the length of the header
  // line. An entry must be exactly 20 bytes, including the space before the line break.
  let file = '%PDF-1.4\n';
  let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
  for (const [index, object] of objects.entries()) {
    table += `${String(file.length).padStart(10, '0')} 00000 n \n`;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  // The table directly follows the objects, so the length of the file so far is also the table's
  // offset.
  return Buffer.from(
    `${file}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`,
    'latin1',
  );
}

mkdirSync(join(MEDIA, 'deliveries'), { recursive: true });

/**
 * A function, so that the PNG and the PDF each start from a pipeline of their own.
 */
const furnished = () => plan('平面布置图', { isTinted: true, layer: furniture });
const before = await plan('原始户型图').png({ palette: true }).toBuffer();
save('plan_before.png', before);
save('plan_after.png', await furnished().png({ palette: true }).toBuffer());
save('plan.pdf', await pdfOf(furnished()));
save('wiring.PDF', await pdfOf(plan('水电点位图', { layer: wiring })));
// Packs the bytes of plan_before.png under another name. The fixed time keeps the moment of the
// run out of the archive.
save('drawings.zip', zipSync({ 'plan.png': [before, { mtime: '2024-01-01' }] }));

for (const [name, source] of [
  ['living_room.jpg', 'living_room_japandi_wide'],
  ['dining_room.jpg', 'dining_room_japandi_wide'],
  ['bedroom.JPG', 'bedroom_modern_wide'],
])
  save(
    name,
    await sharp(join(MEDIA, `cases/${source}.webp`))
      .jpeg({ quality: 78 })
      .toBuffer(),
  );

// Each icon becomes 120 × 120: 104 + 8 + 8 wide and 88 + 16 + 16 high. Margin and flattened
// transparency share one colour, so no edge shows between them.
for (const name of ['design', 'steward', 'worker', 'shop']) {
  const icon = sharp(join(MEDIA, `menus/${name}.webp`))
    .resize(104, 88, { fit: 'cover' })
    .extend({ top: 16, bottom: 16, left: 8, right: 8, background: '#E6F7F7' });
  save(`icon_${name}.webp`, await icon.flatten({ background: '#E6F7F7' }).webp().toBuffer());
}

/**
 * Without cx the circles are centred on the left edge, at the bottom corner. Both are translucent,
 * so the inner one looks stronger where they overlap.
 */
const corner = '<circle cy="180" r="170" fill="#35C4C40A"/><circle cy="180" r="110" fill="#35C4C40D"/>';
save('help_corner.webp', await picture(180, 180, corner).webp({ lossless: true }).toBuffer());

await picture(
  264,
  180,
  `<radialGradient id="shell" cx=".35" cy=".3" r=".8"><stop stop-color="#FFF"/><stop offset="1" stop-color="#B9CCD6"/></radialGradient>
  <linearGradient id="foot"><stop stop-color="#5FE0D6"/><stop offset="1" stop-color="#22AAB0"/></linearGradient>
  <path d="M88 156q4-46 44-46t44 46a44 12 0 0 1-88 0" fill="url(#foot)"/>
  <circle cx="132" cy="74" r="56" fill="url(#shell)"/><circle cx="124" cy="74" r="34" fill="#2E3B4A"/>
  <circle cx="123" cy="74" r="19" fill="#3F8FD8"/><circle cx="123" cy="74" r="9" fill="#16202B"/>
  <circle cx="115" cy="65" r="5" fill="#FFFFFFCC"/><circle cx="146" cy="36" r="4" fill="#FF6B5E"/>`,
)
  .webp()
  .toFile(join(MEDIA, 'menus/camera.webp'));
