// The app's chart page loads this instead of the vendor's script. It draws the sandbox's seats.
(() => {
  // The browser sets document.currentScript only while the script first runs, so its address is
  // kept here. Inside load(), which runs later, it would be null, and the plan's address couldn't
  // be resolved against it.
  const source = document.currentScript.src;
  const STEP = 30;
  const UNAVAILABLE = '#3A3A3A';

  function add(parent, name, attributes, text = '') {
    const element = document.createElementNS('http://www.w3.org/2000/svg', name);
    for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
    element.textContent = text;
    return parent.appendChild(element);
  }

  class SeatingChart {
    constructor(config) {
      this.config = config;
      this.selected = new Set();
      this.chairs = new Map();
    }

    async load() {
      const answer = await fetch(
        new URL(`events/${encodeURIComponent(this.config.event)}`, source),
      );
      if (!answer.ok) throw new Error('There is no such event');
      this.plan = await answer.json();
    }

    async render() {
      // The order matters: draw() reads the plan that load() stores, and the callback gets a chart
      // whose chairs are already drawn.
      await this.load();
      this.draw();
      this.config.onChartRendered(this);
    }

    async listCategories() {
      return this.plan.categories;
    }

    async findObject(label) {
      const object = this.plan.objects.find((one) => one.label === label);
      if (!object) throw new Error(`There is no seat ${label}`);
      return object;
    }

    async deselectObjects(labels) {
      for (const label of labels) {
        // Labels that aren't selected are skipped, because toggle() would select them instead.
        if (this.selected.has(label)) this.toggle(await this.findObject(label));
      }
      // This chart isn't told about sales, and a seat that the app releases may have been sold by
      // now.
      await this.load();
      for (const object of this.plan.objects) this.paint(object);
    }

    isAvailable({ isFree, category, channel }) {
      const { availableCategories, channels } = this.config;
      // A list that the config leaves out allows everything, while an empty list allows nothing.
      const isIn = (list, key) => list?.includes(key) ?? true;
      return isFree && isIn(availableCategories, category.key) && isIn(channels, channel);
    }

    toggle(object) {
      const { maxSelectedObjects = Infinity, onObjectSelected, onObjectDeselected } = this.config;
      // Set.delete() answers whether the label was there, so one call both tests and deselects.
      // With a maximum of 2 and two seats selected, a click on a third changes nothing, but a
      // click on either of the two still frees it.
      if (this.selected.delete(object.label)) {
        onObjectDeselected(object);
      } else if (this.selected.size < maxSelectedObjects) {
        this.selected.add(object.label);
        onObjectSelected(object);
      }
      this.paint(object);
    }

    paint(object) {
      const { objectColor, extraConfig, colors } = this.config;
      const isSelected = this.selected.has(object.label);
      const usual = this.isAvailable(object) ? object.category.color : UNAVAILABLE;
      const fill = isSelected
        ? colors.selectedObjectColor
        : objectColor(object, usual, extraConfig);
      const chair = this.chairs.get(object.label);
      // A selected seat stays clickable even if it is no longer available, or the visitor couldn't
      // give it up.
      const isSelectable =
        this.config.mode === 'normal' && (isSelected || this.isAvailable(object));
      // Each repaint binds the click to the object it was given, so after a reload the chairs use
      // the new plan's data.
      chair.onclick = isSelectable ? () => this.toggle(object) : null;
      chair.setAttribute('tabindex', isSelectable ? 0 : -1);
      chair.setAttribute('aria-disabled', !isSelectable);
      chair.setAttribute('aria-checked', isSelected);
      chair.querySelector('circle').setAttribute('fill', fill);
      chair.querySelector('text').setAttribute('fill', fill === UNAVAILABLE ? '#949494' : '#111');
    }

    drawChair(svg, object, x, y) {
      const chair = add(svg, 'g', {
        role: 'checkbox',
        'aria-label': object.label,
        transform: `translate(${x} ${y})`,
      });
      add(chair, 'circle', { r: 13 });
      add(chair, 'text', { y: 4 }, object.labels.own);
      this.chairs.set(object.label, chair);
      this.paint(object);
      // The space bar runs whatever click handler paint() set last, so keyboard and mouse follow
      // the same rule, and a null handler does nothing.
      chair.addEventListener('keydown', ({ key }) => key === ' ' && chair.onclick?.());
    }

    draw() {
      const svg = add(document.getElementById(this.config.divId), 'svg', {
        style:
          'display: block; width: 100%; height: 100%; font: 11px sans-serif; user-select: none',
        'text-anchor': 'middle',
        fill: '#949494',
      });
      // Chair 1 starts a new row, so the objects must come row by row. The first row lands at -15
      // + 30 = 15 and the next at 45. Row 1 of a later section moves down by 45 instead of 30,
      // which leaves a gap between sections.
      let y = -STEP / 2;
      for (const object of this.plan.objects) {
        const { section, parent, own } = object.labels;
        if (own === '1') {
          y += parent === '1' && y > 0 ? STEP * 1.5 : STEP;
          add(svg, 'text', { x: 18, y: y + 4 }, `${section}${parent}`);
        }
        this.drawChair(svg, object, 18 + Number(own) * STEP, y);
      }
      svg.setAttribute('viewBox', `0 0 ${13.5 * STEP} ${y + STEP / 2}`);
    }
  }

  window.seatsio = { SeatingChart };
})();
