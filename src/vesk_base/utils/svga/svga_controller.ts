import { findAsset } from '@/platform/app/assets';
import { readPackagedBytes } from '@/platform/app/packaged_bytes';
import { ChangeNotifier, Emitter } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { decodeSvga, type SvgaMovie } from './svga_movie';

/** A cache without a limit: there are few packaged animations, and long lists show the same one many times. */
const packagedMovies = new Map<string, Promise<SvgaMovie>>();

async function fetchBytes(address: string) {
  const reply = await fetch(address);
  if (!reply.ok) throw new Error(`${address}: ${reply.status}`);
  return new Uint8Array(await reply.arrayBuffer());
}

async function loadPackaged(path: string, packageName?: string) {
  const file = findAsset(path, packageName);
  if (file === undefined) throw new Error(`No packaged file ${path}`);
  return decodeSvga(await readPackagedBytes(file));
}

function loadMovie(path: string, packageName?: string): Promise<SvgaMovie> {
  if (/^https?:/.test(path)) return fetchBytes(path).then(decodeSvga);
  const key = `${packageName}:${path}`;
  let movie = packagedMovies.get(key);
  if (!movie) {
    movie = loadPackaged(path, packageName);
    packagedMovies.set(key, movie);
    movie.catch(() => packagedMovies.delete(key));
  }
  return movie;
}

/** Loads and plays an animation, which `SvgaView` renders. Calls its listeners when `movie` changes. */
export class SvgaController extends ChangeNotifier {
  movie: SvgaMovie | null = null;
  frame = 0;
  /** Emits when `frame` has changed. */
  readonly frameChanges = new Emitter();
  /** Emits when `play` has reached the last frame. */
  readonly completed = new Emitter();

  private loads = 0;
  private request?: number;

  /**
   * Loads a packaged file or an http URL; only the latest call has an effect. After an error the view stays empty.
   */
  async load(path: string, { package: packageName }: { package?: string } = {}) {
    this.clear();
    const load = this.loads;
    try {
      const movie = await loadMovie(path, packageName);
      if (load === this.loads) this.setMovie(movie);
    } catch (error) {
      LogUtil.v(`svga ${path}: ${String(error)}`);
    }
  }

  /** Plays once from the start and stops on the last frame. */
  play() {
    this.run(false);
  }

  /** Plays from the start in an endless loop. */
  loop() {
    this.run(true);
  }

  /** Stops on the current frame. */
  stop() {
    if (this.request !== undefined) cancelAnimationFrame(this.request);
    this.request = undefined;
  }

  /** Removes the movie, and ignores the result of a load that is still running. */
  clear() {
    this.loads++;
    this.stop();
    this.setMovie(null);
  }

  override dispose() {
    super.dispose();
    this.frameChanges.clear();
    this.completed.clear();
    this.clear();
  }

  private setMovie(movie: SvgaMovie | null) {
    this.movie = movie;
    this.frame = 0;
    this.notifyListeners();
  }

  private run(endless: boolean) {
    this.stop();
    const { movie } = this;
    if (!movie) return;
    const start = performance.now();
    const tick = () => {
      const count = Math.round(((performance.now() - start) * movie.fps) / 1000);
      const isOver = !endless && count >= movie.frameCount;
      this.show(isOver ? movie.frameCount - 1 : count % movie.frameCount);
      this.request = isOver ? undefined : requestAnimationFrame(tick);
      if (isOver) this.completed.emit();
    };
    tick();
  }

  private show(frame: number) {
    if (frame === this.frame) return;
    this.frame = frame;
    this.frameChanges.emit();
  }
}
