export interface SeatChartSettings {
  /** The URL of the vendor's script. */
  scriptUrl: string;
  /** The chart's configuration. It is escaped, so it can hold untrusted values. */
  configuration: object;
  /**
   * The source code of the chart's colour function. The page runs it, so it must be a constant of
   * the app.
   */
  objectColor: string;
}

/**
 * JSON that is safe inside a script element: it can't close the element or break a string literal.
 */
const asScriptValue = (value: unknown) =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/**
 * The HTML page around the vendor's chart. It posts its events as `{token, event, value}`, and
 * answers a call `{token, id, name, argument}` with `{token, id, value}` or `{token, id,
 * hasFailed}`. The token tells its messages from those of other frames, which can post to the app
 * too.
 */
export const seatChartPage = (
  { scriptUrl, configuration, objectColor }: SeatChartSettings,
  token: string,
) => `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body, #chart { height: 100%; margin: 0; background: #000 }</style>
<div id="chart"></div>
<script>
(function () {
  var given = ${asScriptValue({ scriptUrl, configuration, token })};
  var chart;

  function send(message) {
    message.token = given.token;
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify(message));
    else window.parent.postMessage(JSON.stringify(message), '*');
  }

  // The chart's objects hold more than JSON can carry.
  function seatOf(object) {
    return object && { label: object.label, id: object.id, labels: object.labels,
      category: object.category };
  }

  var calls = {
    listCategories: function () { return chart.listCategories(); },
    findObject: function (label) { return chart.findObject(label).then(seatOf); },
    deselectObjects: function (labels) {
      return chart.deselectObjects(labels).then(function () {});
    }
  };

  window.addEventListener('message', function (event) {
    var call;
    try { call = JSON.parse(event.data); } catch (error) { return; }
    if (!call || call.token !== given.token) return;
    Promise.resolve()
      .then(function () { return calls[call.name](call.argument); })
      .then(function (value) { send({ id: call.id, value: value }); })
      .catch(function () { send({ id: call.id, hasFailed: true }); });
  });

  var script = document.createElement('script');
  script.src = given.scriptUrl;
  script.onload = function () {
    new window.seatsio.SeatingChart(Object.assign({}, given.configuration, {
      divId: 'chart',
      objectColor: ${objectColor},
      onChartRendered: function (rendered) { chart = rendered; send({ event: 'rendered' }); },
      onObjectSelected: function (object) { send({ event: 'selected', value: seatOf(object) }); },
      onObjectDeselected: function (object) { send({ event: 'deselected', value: seatOf(object) }); }
    })).render();
  };
  document.head.appendChild(script);
})();
</script>`;
