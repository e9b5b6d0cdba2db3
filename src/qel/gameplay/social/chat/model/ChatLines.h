#pragma once

#include "qel/gameplay/social/chat/model/ChatMessage.h"

class Chat;

// Lines of one or more rooms that the player reads as one list.
class ChatLines {
 public:
  explicit ChatLines(const Chat& chat) : _chat(chat) {}
  virtual ~ChatLines() = default;
  ChatLines(const ChatLines&) = delete;

  size_t getCapacity() const { return kChatRoomLines; }
  // Returns the lines, the oldest first, without those of blocked players.
  ChatMessages getMessages() const;
  // Returns the lines that haven't been seen yet.
  ChatMessages getNewMessages() const;
  // Marks all lines but the last `count` as seen.
  void setNewMessageCnt(size_t count);

 protected:
  virtual bool shows(const ChatRoom& room) const = 0;

  const Chat& _chat;

 private:
  int64_t _lastSeenSerial = 0;
};
