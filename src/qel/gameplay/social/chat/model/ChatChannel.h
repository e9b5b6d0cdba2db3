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

  // What the player has begun to write there.
  const std::string& getDraft() const { return _draft; }
  void setDraft(std::string text) { _draft = std::move(text); }
  // A line that was refused comes back before what was typed since.
  void takeBack(const std::string& words) { _draft = _draft.empty() ? words : words + ' ' + _draft; }

 protected:
  bool shows(const ChatRoom& room) const override;

 private:
  int _id;
  std::string _partner, _draft;
};
