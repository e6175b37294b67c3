/*
 * Sends the rider's messages to support's agents and takes in what is new, without showing or
 * sending a message twice when a call fails after it got through. Each message is remembered as
 * unsure before its call. Whatever is fetched later is compared with it, and a match clears the
 * draft instead of leaving it to be sent again.
 */
import type { ChatMessageItem } from '@/api/entities/support/agent-chat';
import { dispatch } from '@/app/store/store';
import { orFind } from '@/payments/lost-answers/until-answered';
import { fetchAgentChat } from '../issues/issue-calls';
import { issueApi } from '../issues/issue-endpoints';
import type { ChatCore } from './chat-core';
import type { Draft } from './draft';

/** The messages between the rider and support's agents, once there is an issue. */
export function createAgentTalk(core: ChatCore, draft: Draft) {
  let cursor: { issueId: string; since: string } | undefined;
  /** A message whose call failed. It may have arrived all the same. */
  let unsure: { text: string; fileIds: string; known: ReadonlySet<string> } | undefined;

  const issueId = () => core.get().conversation.issueId ?? '';
  const current = () => {
    const { text, attachments } = core.get().draft;
    return { text: text.trim(), fileIds: attachments.map(({ fileId }) => fileId).join() };
  };
  const isUnsure = ({ text, mediaFiles }: Pick<ChatMessageItem, 'text' | 'mediaFiles'>) =>
    text === unsure?.text && mediaFiles.map(({ id }) => id).join() === unsure.fileIds;

  /** Shows what came, and takes a draft away that turns out to have arrived. */
  function take(items: readonly ChatMessageItem[]) {
    const last = items.at(-1);
    if (!last) return;
    // The cursor only moves forward within one issue, so an older answer that comes in late
    // doesn't set it back. Another issue replaces it.
    if (!(cursor?.issueId === issueId() && Date.parse(cursor.since) > Date.parse(last.createdAt)))
      cursor = { issueId: issueId(), since: last.createdAt };
    const arrived = items.some(
      item => item.senderType === 'SENDER_RIDER' && isUnsure(item) && !unsure?.known.has(item.messageId),
    );
    core.send({ type: 'agentWrote', items });
    if (!arrived) return;
    const { text, fileIds } = current();
    // The rider may have typed something else meanwhile, and that must stay.
    if (text === unsure?.text && fileIds === unsure.fileIds) draft.clear();
    unsure = undefined;
  }

  const fetchNew = () => fetchAgentChat(issueId(), cursor?.issueId === issueId() ? cursor.since : undefined);

  return {
    fetchNew,
    take,
    async send(fileIds: readonly string[]) {
      const { text } = current();
      // The same message is being sent again, so first see whether it arrived the last time.
      if (unsure && text === unsure.text && fileIds.join() === unsure.fileIds) {
        take(await fetchNew());
        if (!unsure) return;
      }
      // Without these ids, an earlier "Yes" would pass for the "Yes" being sent now.
      const known = new Set(core.get().conversation.entries.map(({ id }) => id));
      unsure = { text, fileIds: fileIds.join(), known };
      const message = { issueId: issueId(), body: { text, mediaFileIds: fileIds } };
      const { issueIssueIdChatMessagePost: post } = issueApi.endpoints;
      const stored = await orFind(
        async () => [await dispatch(post.initiate(message)).unwrap()],
        async () => {
          const items = await fetchNew();
          take(items);
          // Still unsure means it was not among the new messages.
          return unsure ? undefined : items;
        },
      );
      if (!unsure) return;
      unsure = undefined;
      core.send({ type: 'agentWrote', items: stored });
      draft.clear();
    },
  };
}
