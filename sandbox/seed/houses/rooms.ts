interface Room {
  id: number;
  estateId: number;
  name: string;
  attachFiles: { id: number; fileUrl: string; thumbnailUrl: string }[];
}

export const photoOf = (id: number, fileUrl: string) => ({ id, fileUrl, thumbnailUrl: fileUrl });

/** Pictures of the cases: for each subject, its styles. */
function room(id: number, estateId: number, name: string, pictures: Record<string, string> = {}): Room {
  const files = Object.entries(pictures).flatMap(([subject, styles]) =>
    styles.split(' ').map(style => `{storage}cases/${subject}_${style}.webp`),
  );
  return { id, estateId, name, attachFiles: files.map((url, index) => photoOf(id * 100 + index, url)) };
}

/** Anna's first house has rooms with 15, 9, 10 and no photos; her second one has no rooms. */
export const roomSeed = (): Room[] => [
  room(81, 701, '客厅', {
    living_room: 'cream french japandi_wide luxury_wide modern nordic_wide sweet wabi chinese',
    tv_wall: 'cream japandi luxury modern_wide nordic_wide chinese',
  }),
  room(82, 701, '主卧', {
    bedroom: 'cream french_wide japandi luxury modern_wide nordic sweet wabi chinese_wide',
  }),
  room(83, 701, '餐厨', {
    kitchen: 'cream french japandi nordic sweet',
    dining_room: 'cream french modern nordic wabi',
  }),
  room(84, 701, '阳台'),
  room(85, 703, '书房', { study: 'modern nordic' }),
];
