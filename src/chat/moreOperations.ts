import { operation } from './operation'

/**
 * The rest of the engine's interface, which no page needs so far: the fields, then the operations
 * that take them, each change with its callback. Questions call `onSuccess` or `onError`, and what
 * is only loaded calls nobody.
 */
const families: [fields: string, operations: string][] = [
  [
    'type# targetId channelId',
    `loadConversation getConversation loadUnreadCount getUnreadCount loadUnreadMentionedCount
     getUnreadMentionedCount loadDraftMessage getDraftMessage clearDraftMessage:onDraftMessageCleared
     loadConversationTopStatus loadFirstUnreadMessage getFirstUnreadMessage
     loadUnreadMentionedMessages getUnreadMentionedMessages loadMessageCount getMessageCount
     loadConversationNotificationLevel`,
  ],
  ['type# targetId channelId draft', 'saveDraftMessage:onDraftMessageSaved'],
  [
    'type# targetId channelId timestamp#',
    'syncConversationReadStatus:onConversationReadStatusSynced',
  ],
  ['type# targetId channelId currentType', 'sendTypingStatus'],
  ['type# targetId channelId sentTime# order# policy# count#', 'loadMessages'],
  ['type# targetId channelId keyword startTime# count#', 'searchMessages'],
  [
    'type# targetId channelId keyword startTime# endTime# offset# count#',
    'searchMessagesByTimeRange',
  ],
  ['userId type# targetId channelId startTime# count#', 'searchMessagesByUserId'],
  ['type# targetId', 'loadConversationsForAllChannel getConversationsForAllChannel'],
  ['type#', 'loadConversationTypeNotificationLevel getConversationTypeNotificationLevel'],
  [
    'type# level#',
    'changeConversationTypeNotificationLevel:onConversationTypeNotificationLevelChanged',
  ],
  ['conversationTypes[#] channelId startTime# count#', 'loadConversations'],
  [
    'conversationTypes[#] channelId',
    `removeConversations:onConversationsRemoved loadBlockedConversations getBlockedConversations
     loadTopConversations getTopConversations`,
  ],
  ['conversationTypes[#] channelId contain', 'loadUnreadCountByConversationTypes'],
  ['conversationTypes[#] channelId messageTypes[#] keyword', 'searchConversations'],
  ['channelId', 'loadTotalUnreadCount getTotalUnreadCount'],

  ['messageId#', 'getMessageById'],
  ['messageUId', 'getMessageByUId'],
  ['messages', 'deleteLocalMessages:onLocalMessagesDeleted loadBatchRemoteUltraGroupMessages'],
  [
    'targetId channelId timestamp#',
    'sendPrivateReadReceiptMessage:onPrivateReadReceiptMessageSent',
  ],
  [
    'messageUId keys{values}',
    `updateMessageExpansion:onMessageExpansionUpdated
     updateUltraGroupMessageExpansion:onUltraGroupMessageExpansionUpdated`,
  ],
  [
    'messageUId keys[]',
    `removeMessageExpansionForKeys:onMessageExpansionForKeysRemoved
     removeUltraGroupMessageExpansionForKeys:onUltraGroupMessageExpansionForKeysRemoved`,
  ],
  ['messageId# sentStatus#', 'changeMessageSentStatus:onMessageSentStatusChanged'],
  ['messageId# receivedStatus#', 'changeMessageReceiveStatus:onMessageReceiveStatusChanged'],

  ['targetId messageCount# autoCreate', 'joinChatRoom:onChatRoomJoined'],
  ['targetId timestamp# order# count#', 'loadChatRoomMessages getChatRoomMessages'],
  ['targetId key value deleteWhenLeft overwrite', 'addChatRoomEntry:onChatRoomEntryAdded'],
  ['targetId keys{values} deleteWhenLeft overwrite', 'addChatRoomEntries:onChatRoomEntriesAdded'],
  ['targetId key', 'loadChatRoomEntry getChatRoomEntry'],
  ['targetId key force', 'removeChatRoomEntry:onChatRoomEntryRemoved'],
  ['targetId keys[] force', 'removeChatRoomEntries:onChatRoomEntriesRemoved'],
  [
    'targetId',
    `leaveChatRoom:onChatRoomLeft loadChatRoomAllEntries getChatRoomAllEntries
     loadUltraGroupUnreadCount getUltraGroupUnreadCount loadUltraGroupUnreadMentionedCount
     getUltraGroupUnreadMentionedCount loadUltraGroupDefaultNotificationLevel
     getUltraGroupDefaultNotificationLevel`,
  ],

  [
    'userId',
    `addToBlacklist:onBlacklistAdded removeFromBlacklist:onBlacklistRemoved loadBlacklistStatus
     getBlacklistStatus`,
  ],
  [
    '',
    `loadBlacklist getBlacklist removeNotificationQuietHours:onNotificationQuietHoursRemoved
     loadNotificationQuietHours getNotificationQuietHours loadUltraGroupAllUnreadCount
     getUltraGroupAllUnreadCount loadUltraGroupAllUnreadMentionedCount
     getUltraGroupAllUnreadMentionedCount getDeltaTime`,
  ],
  ['startTime spanMinutes# level#', 'changeNotificationQuietHours:onNotificationQuietHoursChanged'],
  ['showContent', 'changePushContentShowStatus:onPushContentShowStatusChanged'],
  ['language', 'changePushLanguage:onPushLanguageChanged'],
  ['receive', 'changePushReceiveStatus:onPushReceiveStatusChanged'],
  ['level#', 'changeLogLevel'],

  [
    'targetId level#',
    'changeUltraGroupDefaultNotificationLevel:onUltraGroupDefaultNotificationLevelChanged',
  ],
  [
    'targetId channelId level#',
    `changeUltraGroupChannelDefaultNotificationLevel:onUltraGroupChannelDefaultNotificationLevelChanged`,
  ],
  [
    'targetId channelId',
    `loadUltraGroupChannelDefaultNotificationLevel getUltraGroupChannelDefaultNotificationLevel`,
  ],
  ['targetId channelId timestamp#', 'syncUltraGroupReadStatus:onUltraGroupReadStatusSynced'],
  ['targetId channelId timestamp# policy#', 'clearUltraGroupMessages:onUltraGroupMessagesCleared'],
  ['targetId channelId typingStatus#', 'sendUltraGroupTypingStatus:onUltraGroupTypingStatusSent'],
  [
    'targetId timestamp#',
    'clearUltraGroupMessagesForAllChannel:onUltraGroupMessagesClearedForAllChannel',
  ],
]

export const moreOperations = Object.fromEntries(
  families.flatMap(([fields, operations]) =>
    operations.split(/\s+/).map((entry) => {
      const [name, done] = entry.split(':')
      const asks = /^(get|search)/.test(name) ? ['onSuccess', 'onError'] : []
      return [name, operation(name, fields, done ? [done] : asks)]
    }),
  ),
)
