#pragma once

#include <optional>

#include "qel/gameplay/social/chat/model/ChatLines.h"

// The lines of one channel, or of the private conversation with one partner. Without a partner, the private channel
// holds the lines of all.
class ChatChannel : public ChatLines {
 public:
  ChatChannel(const Chat& chat, int id, std::string partner = {})
      : ChatLines(chat), _id(id), _partner(std::move(partner)) {}

  // Returns where the player's lines are sent; `std::nullopt` if the player has no room there.
  std::optional<ChatRoom> getRoomTypeAndId() const;

  // What the player has begun to write in this channel.
  const std::string& getDraft() const { return _draft; }
  void setDraft(std::string text) { _draft = std::move(text); }
  // Puts a refused line back into the draft, before what was typed since.
  void takeBack(const std::string& words) { _draft = _draft.empty() ? words : words + ' ' + _draft; }

 protected:
  bool shows(const ChatRoom& room) const override;

 private:
  int _id;
  std::string _partner, _draft;
};
