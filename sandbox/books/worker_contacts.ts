import type { Store } from '../store';

/** A customer has got in touch with a worker about one of her intention sheets. */
interface WorkerContact {
  userId: number;
  intentionSheetId: number;
  workerId: number;
}

export const workerContacts = (store: Store) => store.open<WorkerContact[]>('worker_contacts', () => []);
