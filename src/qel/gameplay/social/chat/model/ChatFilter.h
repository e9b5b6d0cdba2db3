#pragma once

#include "qel/gameplay/social/chat/model/ChatLines.h"

// The lines of several channels in one list. The player chooses the channels.
class ChatFilter : public ChatLines {
 public:
  ChatFilter(const Chat& chat, int id) : ChatLines(chat), _id(id) {}

  // Returns for each channel id, as text, whether the channel's lines are shown. The choice is stored on this device.
  Value getFilterRules() const;
  void modifyFilterRule(int channelId, bool isLetThrough);

 protected:
  bool shows(const ChatRoom& room) const override;

 private:
  bool letsThrough(int channelId) const;
  std::string getRuleKey(int channelId) const;

  int _id;
};
