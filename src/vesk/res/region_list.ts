/** The provinces of the mainland with their cities and districts, as the file has them. */
export const readRegionList = (): unknown => require('../../../assets/data/chinese_cities.json');
