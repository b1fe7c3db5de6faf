import { evaluationSeed } from '../seed/content/evaluations';
import { liveHosts } from '../seed/live/lives';
import { designers, identityOf, OFFICIAL, type Professional } from '../seed/people';
import { workers } from '../seed/workers';
import type { World } from '../world';

const NOBODY: Omit<Professional, 'id'> = {
  name: null,
  avatar: null,
  sex: null,
  bgImage: null,
  intro: null,
  roles: [],
  tags: [],
  constructItems: [],
  certification: '',
};

/** Finds the name, avatar and roles of all people, whether they have an account or not. */
export class People {
  private readonly evaluations;

  constructor(private readonly world: Pick<World, 'accounts' | 'im' | 'store'>) {
    this.evaluations = world.store.open('evaluations', evaluationSeed);
  }

  find(id: number): Professional | null {
    const { accounts, im } = this.world;
    if (id === OFFICIAL.id) return { ...NOBODY, ...OFFICIAL };
    const professional = [...designers, ...workers, ...liveHosts].find(it => it.id === id);
    const account = accounts.all.find(it => it.id === id);
    if (account) return { ...NOBODY, ...professional, ...identityOf(account), id };
    if (professional) return professional;
    // Some customers have no account and exist only as members of chats.
    const chatter = im.book.person(`brask_${id}`);
    return chatter && { ...NOBODY, id, name: chatter.nickName ?? null, avatar: chatter.faceUrl ?? null };
  }

  /** The video that a simulated person sends in a call. */
  videoOf(tid: string): string {
    const isMan = this.find(Number(tid.replace('brask_', '')))?.sex === 1;
    return `{storage}live/${isMan ? 'video_call' : 'design_talk'}.mp4`;
  }

  /** Newest first. */
  evaluationsOf(id: number) {
    return this.evaluations.filter(it => it.braskId === id);
  }

  /** The average number of stars, with one decimal; null without evaluations. */
  ratingOf(id: number): number | null {
    const ranks = this.evaluationsOf(id).map(it => it.rank);
    return ranks.length ? Math.round((10 * ranks.reduce((sum, it) => sum + it)) / ranks.length) / 10 : null;
  }

  /** The percentage of evaluations with four or more stars; empty without evaluations. */
  praiseRateOf(id: number): string {
    const all = this.evaluationsOf(id);
    return all.length ? `${Math.round((100 * all.filter(it => it.rank >= 4).length) / all.length)}%` : '';
  }
}
