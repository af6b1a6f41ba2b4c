/**
 * The short links that were opened, each until its claim is closed. They don't keep a link from being
 * opened again. They can contain claim tokens and must not be logged.
 */
export class DeepLinkTracker {
  private readonly processedLinks = new Set<string>();

  hasProcessed(link: string): boolean {
    return this.processedLinks.has(link);
  }

  markAsProcessed(link: string): void {
    this.processedLinks.add(link);
  }

  clearProcessed(link: string): void {
    this.processedLinks.delete(link);
  }

  clearAll(): void {
    this.processedLinks.clear();
  }

  getCount(): number {
    return this.processedLinks.size;
  }
}

export const deepLinkTracker = new DeepLinkTracker();
