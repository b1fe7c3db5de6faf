interface Room {
  id: number;
  estateId: number;
  name: string;
  attachFiles: { id: number; fileUrl: string; thumbnailUrl: string }[];
}

export const photoOf = (id: number, fileUrl: string) => ({ id, fileUrl, thumbnailUrl: fileUrl });

/** `photos` lists words by subject. Each word stands for the photo "media/homes/<subject>_<word>.webp". */
function room(id: number, estateId: number, name: string, photos: Record<string, string> = {}): Room {
  const files = Object.entries(photos).flatMap(([subject, names]) =>
    names.split(' ').map(it => `{storage}homes/${subject}_${it}.webp`),
  );
  return { id, estateId, name, attachFiles: files.map((url, index) => photoOf(id * 100 + index, url)) };
}

/** The rooms of Anna's first house have 15, 9, 10 and no photos. Her second house has no rooms. */
export const roomSeed = (): Room[] => [
  room(81, 701, '客厅', {
    living_room:
      'whole sofa armchair table from_the_door window lamp cushions from_above olive_tree side_table from_the_window rug lantern evening',
  }),
  room(82, 701, '主卧', {
    bedroom: 'whole bedside_lamp bed from_the_door armchair pillows picture from_above evening',
  }),
  room(83, 701, '餐厨', {
    kitchen: 'whole worktop from_the_left from_above from_the_right',
    dining_room: 'whole table from_the_left from_the_right evening',
  }),
  room(84, 701, '阳台'),
  room(85, 703, '书房', { study: 'desk shelf' }),
];
