import { w } from '@/platform/screen';

import type { ListVideo } from '../../entity/cases/design_video_entity';

type Card = Pick<ListVideo, 'imageWidth' | 'imageHeight' | 'name'>;

export const caseCard = {
  get width() {
    return w(171.5);
  },
  padding: 10,
  titleSize: 14,
  lineHeight: 20,
  /** The height of the row with the author. */
  footer: 40,
};

/** Pictures are cropped to one of two shapes: landscape ones to a square, all others to 3:4. */
export function coverHeight({ imageWidth, imageHeight }: Card) {
  const isLying = !!imageWidth && !!imageHeight && imageHeight < imageWidth;
  return w(isLying ? 167.5 : 223.3);
}

/** Estimates a title's number of lines from its characters: the list needs a card's height before it is drawn. */
export function titleLines({ name }: Card): number {
  const room = 171.5 - caseCard.padding * 2;
  const length = [...(name ?? '')].reduce((sum, it) => sum + (it.charCodeAt(0) < 0x2000 ? 0.62 : 1), 0);
  return Math.min(Math.ceil((length * caseCard.titleSize) / room), 2);
}

export const caseCardHeight = (card: Card) =>
  coverHeight(card) + w(8 + titleLines(card) * caseCard.lineHeight + caseCard.footer);
