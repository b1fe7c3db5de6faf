/** The provinces of mainland China with their cities and districts, as parsed from JSON. */
export const readRegionList = (): unknown => require('../../../assets/data/chinese_cities.json');
