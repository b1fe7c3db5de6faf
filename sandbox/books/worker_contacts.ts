import type { Store } from '../store';

/** Records that a customer has contacted a worker about an intention sheet. */
interface WorkerContact {
  userId: number;
  intentionSheetId: number;
  workerId: number;
}

export const workerContacts = (store: Store) => store.open<WorkerContact[]>('worker_contacts', () => []);
