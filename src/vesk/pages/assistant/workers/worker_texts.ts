import type { Workers } from '../../../entity/assistant/intention_entities';

const line = (...parts: (string | false | null)[]) => parts.filter(Boolean).join('  ');

/** The texts of a worker's card, without the facts that the server does not know. */
export function workerTexts(worker: Workers) {
  const { name, age, nativePlace, seniority } = worker;
  return {
    title: line(name && name.length > 7 ? `${name.slice(0, 4)}...` : name, worker.workerTypeName),
    details: line(
      age !== null && `${age}岁`,
      nativePlace && `${nativePlace}人`.slice(0, 8),
      seniority !== null && `从业${seniority}年`,
    ),
    skills: ['擅长:', ...(worker.skilled ?? []).map(it => it.name).filter(Boolean)].join(' '),
    tags: [worker.hasInsurance && '施工保险', worker.hasAuthRealName && '实名认证', '平台认证'].filter(
      it => typeof it === 'string',
    ),
  };
}
