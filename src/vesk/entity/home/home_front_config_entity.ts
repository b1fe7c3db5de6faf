import { list, record, text } from '@/vesk_base/entity/record';

/** The sections of the home page in their order: "live", "product" or "banner". */
export class HomeFrontConfigEntity extends record({ frontPageConfig: list(text) }) {}
