import { ChangeNotifier } from '@/platform/emitter';

import { type Province, Result } from '../../entity/houses/region';
import { FIRST_LETTERS } from './first_letters';

export const HOT_CITIES =
  '北京市 上海市 广州市 杭州市 南京市 苏州市 天津市 武汉市 长沙市 重庆市 成都市 深圳市'.split(' ');
export const HOT_TAG = '★';
export const HEIGHTS = { hotCities: 170, section: 20, row: 48 };

const PROMPT = '请选择';
const LAST_LEVEL = 2;

interface EntityInfo {
  name: string;
  /** A letter, or "#". */
  tagIndex: string;
  /** True for the first entry of each letter, which has a header above it. */
  isShowSuspension: boolean;
  /** The position in the list where the entry starts, including its header. */
  offset: number;
}

/** Places whose first character is pronounced differently in other names: 乐山 is under L, 长沙 under C. */
const EXCEPTIONS: Record<string, string> = { 乐清: 'Y', 尉犁: 'Y', 荥经: 'Y', 长子: 'Z' };

export function tagOf(name: string) {
  const exception = EXCEPTIONS[name.slice(0, 2)];
  if (exception) return exception;
  return Object.entries(FIRST_LETTERS).find(([, starts]) => starts.includes(name.charAt(0)))?.[0] ?? '#';
}

const rank = (tag: string) => (tag === '#' ? 'Z'.charCodeAt(0) + 1 : tag.charCodeAt(0));

const named = <T extends { name: string | null }>(list: T[] | null | undefined, name?: string | null) =>
  name ? list?.find(it => it.name === name) : undefined;

/** The user's choice from province to district, and the entries of the current level. */
export class CityPickerModel extends ChangeNotifier {
  /** 0 province, 1 city, 2 district. */
  level = 0;
  labels = [PROMPT, '', ''];
  entries: EntityInfo[] = [];
  private isDone = false;

  /** Opens at the last of the given names that exists. */
  constructor(
    private readonly provinces: Province[],
    [provinceName, cityName, areaName]: (string | null | undefined)[] = [],
  ) {
    super();
    const province = named(provinces, provinceName);
    const city = named(province?.children, cityName);
    const found = [province, city, named(city?.children, areaName)].filter(it => it !== undefined);
    found.forEach((it, level) => (this.labels[level] = it.name!));
    this.show(Math.max(found.length - 1, 0));
  }

  get tags() {
    const letters = this.entries.filter(it => it.isShowSuspension).map(it => it.tagIndex);
    return this.level === 0 ? [HOT_TAG, ...letters] : letters;
  }

  /** The scroll position of the chosen entry, with some space above it on the first level. */
  get chosenOffset() {
    const index = this.entries.findIndex(it => it.name === this.labels[this.level]);
    return index > 0 ? this.entries[index]!.offset - (this.level === 0 ? 10 : 0) : 0;
  }

  offsetOf(tag: string) {
    return this.entries.find(it => it.tagIndex === tag)?.offset ?? 0;
  }

  tagAt(offset: number) {
    return this.entries.findLast(it => it.offset <= offset + 0.5)?.tagIndex ?? this.tags[0];
  }

  clickTab(level: number) {
    if (this.labels[level]) this.show(level);
  }

  /** Chooses one of the popular cities (热门城市) and shows its districts. */
  clickTop(name: string) {
    const province = this.provinces.findLast(it => named(it.children, name));
    this.labels = [province?.name ?? this.labels[0]!, name, PROMPT];
    this.show(LAST_LEVEL);
  }

  /** Chooses an entry. Returns the complete choice after the first tap on a district, otherwise null. */
  clickItem(name: string): Result | null {
    if (this.isDone) return null;
    this.labels = [...this.labels.slice(0, this.level), name, PROMPT, ''].slice(0, LAST_LEVEL + 1);
    if (this.level < LAST_LEVEL) {
      this.show(this.level + 1);
      return null;
    }
    this.isDone = true;
    this.notifyListeners();
    const { province, city, area } = this.chosen;
    return Object.assign(new Result(), {
      provinceId: String(province!.id),
      provinceName: province!.name,
      cityId: String(city!.id),
      cityName: city!.name,
      areaId: String(area!.id),
      areaName: area!.name,
    });
  }

  private get chosen() {
    const province = named(this.provinces, this.labels[0]);
    const city = named(province?.children, this.labels[1]);
    return { province, city, area: named(city?.children, this.labels[2]) };
  }

  private show(level: number) {
    const { province, city } = this.chosen;
    const regions: { name: string | null }[] =
      [this.provinces, province?.children, city?.children][level] ?? [];
    let end = level === 0 ? HEIGHTS.hotCities : 0;
    this.level = level;
    this.entries = regions
      .flatMap(({ name }) => (name ? [{ name, tagIndex: tagOf(name) }] : []))
      .sort((a, b) => rank(a.tagIndex) - rank(b.tagIndex))
      .map((entry, index, all) => {
        const isShowSuspension = entry.tagIndex !== all[index - 1]?.tagIndex;
        const offset = end;
        end += HEIGHTS.row + (isShowSuspension ? HEIGHTS.section : 0);
        return { ...entry, isShowSuspension, offset };
      });
    this.notifyListeners();
  }
}
