#pragma once

#include <map>

#include "qel/rules/ChatRules.h"
#include "vosk/Actor.h"

class ChatService;
class ChatSystem;

// Posts a battle report to the world or the club, a few times a day. Readers replay it through the `ReplayRegistry`.
class ChatShareSystem : public Actor {
 public:
  // Shares {`reportId`, `gameEnv`} in the channel of a `ChatTabType`. If the player has no club to share it with, shows
  // a tip. Throws for any message type but `MessageType::kReport`. Dispatches EVT_CHAT_SEND_MESSAGE_SUCC once the
  // server has accepted it.
  void chatShare(const Value& shareData, int tabType, int messageType = MessageType::kReport);
  int getTimesLeft(int tabType) const;

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  Inject<ChatService> _service{this};
  Inject<ChatSystem> _chatSystem{this};
  // How many reports the player has shared today, by channel id.
  std::map<int, int> _shared;
};
