#pragma once

#include "qel/gameplay/social/chat/model/ChatLines.h"

// The lines of several channels, of which the player chooses some.
class ChatFilter : public ChatLines {
 public:
  ChatFilter(const Chat& chat, int id) : ChatLines(chat), _id(id) {}

  // Channel id, as text, to whether it is let through. They are settings of the player.
  Value getFilterRules() const;
  void modifyFilterRule(int channelId, bool isLetThrough);

 protected:
  bool shows(const ChatRoom& room) const override;

 private:
  bool letsThrough(int channelId) const;
  std::string getRuleKey(int channelId) const;

  int _id;
};
