import { issuePolicy } from '../../storage';
import type { World } from '../../world';

/** The leave to store a file; each upload asks for one. */
export default function ossPolicy({ api }: World) {
  api.get('/api/oss/policy/2', () => issuePolicy());
}
