export function playSound(address: string, onEnd: () => void): () => void {
  const audio = new Audio(address);
  let isWanted = true;
  const end = () => isWanted && onEnd();
  audio.onended = audio.onerror = end;
  audio.play().catch(end);
  return () => {
    isWanted = false;
    audio.pause();
  };
}
