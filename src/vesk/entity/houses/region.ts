/*
 * Models regions as a tree of provinces, cities and districts, and separately the flat choice of
 * one region from it.
 */
import { int, list, record, text } from '@/vesk_base/entity/record';

class County extends record({ id: int, name: text }) {}

export class City extends record({ id: int, name: text, parentId: int, children: list(() => County) }) {}

export class Province extends record({ id: int, name: text, parentId: int, children: list(() => City) }) {}

/** The region that the user has chosen or that a form contains. */
export class Result {
  /**
   * Null means not chosen. The ids are strings here, but ints in the tree.
   */
  provinceId: string | null = null;
  cityId: string | null = null;
  areaId: string | null = null;
  provinceName: string | null = null;
  cityName: string | null = null;
  areaName: string | null = null;

  /**
   * Drops only nulls, so an empty string still appears in the JSON.
   */
  toString() {
    const { provinceName, provinceId, cityName, cityId, areaName, areaId } = this;
    const fields = { provinceName, provinceId, cityName, cityId, areaName, areaId };
    return JSON.stringify(Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== null)));
  }
}
