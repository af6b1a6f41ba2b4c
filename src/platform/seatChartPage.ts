export interface SeatChartSettings {
  /** The address of the vendor's script. */
  scriptUrl: string;
  /** What the chart is to draw. It reaches the page as data, whatever it holds. */
  configuration: object;
  /** The source of the chart's colour rule. It runs as code: only ever a constant of the app. */
  objectColor: string;
}

/** JSON that can neither end the script nor a line of it. */
const asScriptValue = (value: unknown) =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/**
 * The page around the vendor's chart. It tells `{token, event, value}` and answers the call
 * `{token, id, name, argument}` with `{token, id, value}` or `{token, id, hasFailed}`. The frames
 * that the chart embeds can send messages too, but don't know the token.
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
