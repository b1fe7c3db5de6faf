/*
 * Builds the eight building sites of the seed data. `siteSeed` passes `site` an id, a picture, a
 * compact house tuple and either cameras or films; `site` looks up the district in `DISTRICTS` and
 * works out the remaining fields. Nothing depends on the clock or on chance, so each call returns
 * equal data in new objects.
 */
import type { EstateVO } from '@/vesk/entity/sites/build_site_list_entity';
import type { Json } from '@/vesk_base/entity/record';

export interface Site {
  id: number;
  serveRecordId: number;
  hot: number;
  picture: string;
  /** The serial numbers of the site's cameras. */
  cameras: string[];
  films: string[];
  estateVO: Json<EstateVO>;
}

/**
 * The key doubles as the area name. `as const` keeps each value a fixed tuple, so that unpacking
 * it yields two strings and a number.
 */
const DISTRICTS = {
  西湖区: ['浙江省', '杭州市', 330106],
  滨江区: ['浙江省', '杭州市', 330108],
  余杭区: ['浙江省', '杭州市', 330110],
  海曙区: ['浙江省', '宁波市', 330203],
  浦东新区: ['上海', '上海市', 310115],
} as const;

type House = [
  name: string,
  district: keyof typeof DISTRICTS,
  rooms: number,
  halls: number,
  size: number,
  latitude?: number,
  longitude?: number,
];

/**
 * The derived numbers follow from the id: site 4 gets serve record 5104, estate 1027 and a `hot`
 * of 36 + 1108 % 900 = 244. `shows` is spread after the empty arrays, so a list that is left out
 * stays empty instead of undefined.
 */
function site(
  id: number,
  picture: string,
  house: House,
  shows: Partial<Pick<Site, 'cameras' | 'films'>>,
): Site {
  const [housingEstate, areaName, roomNum, hallNum, insideArea, latitude, longitude] = house;
  const [provinceName, cityName, areaId] = DISTRICTS[areaName];
  return {
    id,
    serveRecordId: 5100 + id,
    hot: 36 + ((id * 277) % 900),
    picture,
    cameras: [],
    films: [],
    ...shows,
    estateVO: {
      housingEstate,
      housingEstateId: 1023 + id,
      area: `${provinceName}-${cityName}-${areaName}`,
      provinceName,
      cityName,
      areaName,
      areaId,
      roomNum,
      hallNum,
      insideArea,
      latitude,
      longitude,
    },
  };
}

/** The third site has no coordinates. */
export const siteSeed = (): Site[] => [
  site(1, 'sites/tiles', ['翠苑新村', '西湖区', 3, 2, 89, 30.29, 120.12], {
    cameras: ['S1001', 'S1002', 'S1003'],
  }),
  site(2, 'sites/paint', ['春江郦城', '滨江区', 4, 2, 128.5, 30.2, 120.21], {
    films: ['sites/walls', 'sites/pipes', 'sites/tiles'],
  }),
  site(3, 'sites/bare', ['良渚文化村', '余杭区', 1, 1, 52], { films: ['sites/walls'] }),
  site(4, 'sites/pipes', ['联洋年华', '浦东新区', 3, 1, 105, 31.23, 121.56], { cameras: ['S4001'] }),
  site(5, 'cases/living_room_japandi_wide', ['月湖琴桥', '海曙区', 3, 2, 116, 29.87, 121.54], {
    films: ['sites/tiles'],
  }),
  site(6, 'sites/wood', ['桂花城', '西湖区', 2, 2, 76.4, 30.28, 120.09], { cameras: ['S6001', 'S6002'] }),
  site(7, 'sites/sealing', ['西溪北苑', '余杭区', 3, 2, 98, 30.29, 120.03], { cameras: ['S7001'] }),
  site(8, 'sites/walls', ['金桥瑞仕花园', '浦东新区', 2, 1, 83, 31.25, 121.59], { films: ['sites/walls'] }),
];
