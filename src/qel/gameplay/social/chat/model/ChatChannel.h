#pragma once

#include <optional>

#include "qel/gameplay/social/chat/model/ChatMessage.h"

class Chat;

// What the player reads under one tab, with one partner, or through a filter.
class ChatChannel {
 public:
  ChatChannel(const Chat& chat, int id, std::string partner = {});

  int getId() const { return _id; }
  size_t getCapacity() const { return kChatRoomLines; }
  // Where its lines are sent; nothing when the player is in no such room.
  std::optional<ChatRoom> getRoomTypeAndId() const;

  // The oldest first, without those of blocked players.
  ChatMessages getMessages() const;
  // Those that came since the count was last set.
  ChatMessages getNewMessages() const;
  void setNewMessageCnt(size_t count);

  // Of a filter: channel id, as text, to whether it is let through. They are settings of the player.
  Value getFilterRules() const;
  void modifyFilterRule(int channelId, bool isLetThrough);

 private:
  bool shows(const ChatRoom& room) const;
  bool letsThrough(int channelId) const;
  std::string getRuleKey(int channelId) const;

  const Chat& _chat;
  int _id;
  std::string _partner;
  int64_t _lastSeenSerial = 0;
};
