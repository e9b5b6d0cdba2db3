#pragma once

#include <optional>

#include "qel/gameplay/social/chat/model/ChatLines.h"

// What is said under one tab, or with one partner. The private tab without a partner shows them all.
class ChatChannel : public ChatLines {
 public:
  ChatChannel(const Chat& chat, int id, std::string partner = {})
      : ChatLines(chat), _id(id), _partner(std::move(partner)) {}

  // Where its lines are sent; nothing when the player is in no such room.
  std::optional<ChatRoom> getRoomTypeAndId() const;

 protected:
  bool shows(const ChatRoom& room) const override;

 private:
  int _id;
  std::string _partner;
};
