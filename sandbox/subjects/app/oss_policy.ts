import { issuePolicy } from '../../storage';
import type { World } from '../../world';

/** The permission to upload a file, which the app requests before each upload. */
export default function ossPolicy({ api }: World) {
  api.get('/api/oss/policy/2', () => issuePolicy());
}
