#pragma once

#include <map>

#include "qel/rules/ChatRules.h"
#include "vosk/Actor.h"

class ChatService;
class ChatSystem;

// Shows a battle report to the world or the club, a few times a day. Readers replay it through the `ReplayRegistry`.
class ChatShareSystem : public Actor {
 public:
  // {`reportId`, `gameEnv`}, a `ChatTabType`, and `MessageType::kReport`. Tells by EVT_CHAT_SEND_MESSAGE_SUCC.
  void chatShare(const Value& shareData, int tabType, int messageType = MessageType::kReport);
  int getTimesLeft(int tabType) const;

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  Inject<ChatService> _service{this};
  Inject<ChatSystem> _chatSystem{this};
  // Today, by channel.
  std::map<int, int> _shared;
};
