/*
 * Reads a reply that consists of a single flag.
 */
import { bool, record } from '@/vesk_base/entity/record';

export class SendSmsEntity extends record({ result: bool }) {}
