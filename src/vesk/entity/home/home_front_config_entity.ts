import { list, record, text } from '@/vesk_base/entity/record';

/** Which sections the home page shows, in their order: "live", "product" or "banner". */
export class HomeFrontConfigEntity extends record({ frontPageConfig: list(text) }) {}
