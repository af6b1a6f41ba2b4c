/** The short links that are being handled. They can hold claim tokens: none is ever logged. */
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
