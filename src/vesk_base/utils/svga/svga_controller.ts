import { findAsset } from '@/platform/app/assets';
import { readPackagedBytes } from '@/platform/app/packaged_bytes';
import { ChangeNotifier, Emitter } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { decodeSvga, type SvgaMovie } from './svga_movie';

/** The packaged animations are few and small, and long lists show one many times. */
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

/** Loads an animation and moves it; `SvgaView` shows it. It notifies when it has another movie. */
export class SvgaController extends ChangeNotifier {
  movie: SvgaMovie | null = null;
  frame = 0;
  /** Another frame is due. */
  readonly frameChanges = new Emitter();
  /** `play` has come to its end. */
  readonly completed = new Emitter();

  private loads = 0;
  private request?: number;

  /**
   * Takes a packaged file or an http address; the latest call counts. A file that cannot be had or read leaves
   * the view empty.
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

  /** Runs once from the start and rests on the last frame. */
  play() {
    this.run(false);
  }

  /** Runs from the start, again and again. */
  loop() {
    this.run(true);
  }

  /** Rests on the frame it shows. */
  stop() {
    if (this.request !== undefined) cancelAnimationFrame(this.request);
    this.request = undefined;
  }

  /** Drops the movie, and one that is still on its way. */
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
