/**
 * The steps from the sending of a ride search to its fares on screen, each with the
 * property that tells its length.
 */
const steps = [
  ['FetchStarted', 'fetch_started', 'ms_before_sending_request'],
  ['ResponseReceived', 'response_received', 'ms_waiting_for_response'],
  ['DecodeStarted', 'decode_started', 'ms_reading_response'],
  ['DecodeFinished', 'decode_finished', 'ms_decoding_response'],
  ['ResultsReceived', 'results_received', 'ms_finishing_api_call'],
  ['CardsPrepared', 'cards_prepared', 'ms_preparing_fare_cards'],
  ['ResultsSaved', 'results_saved', 'ms_saving_fares'],
  ['RenderStarted', 'render_started', 'ms_waiting_to_draw'],
  ['RenderCommitted', 'render_committed', 'ms_drawing_fares'],
] as const;

type Step = (typeof steps)[number];
export type SearchStep = Step[1];
export const SearchStep = Object.fromEntries(steps.map(([name, text]) => [name, text])) as {
  readonly [Name in Step[0]]: Extract<Step, readonly [Name, string, string]>[1];
};

/** How long each step took. All are told or none, so that they always add up to the whole. */
export function stepDurations(
  requestedAt: number,
  times: ReadonlyMap<SearchStep, number>,
  renderedAt: number,
): Record<string, number> {
  const ends = [...steps.map(([, step]) => times.get(step)), renderedAt];
  const durations: Record<string, number> = {};
  let before = 0;
  for (const [index, end] of ends.entries()) {
    const offset = end === undefined ? -1 : Math.round(end - requestedAt);
    if (offset < before) return {};
    durations[steps[index]?.[2] ?? 'ms_after_drawing'] = offset - before;
    before = offset;
  }
  return durations;
}
