#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/rules/ChatRules.h"

class ChatSystem;

// Shares a hero's relations in the chat. The server keeps a snapshot of them, and the chat line carries the snapshot's
// id.
class RelationShareSystem : public GrowthSystem {
 public:
  void shareHeroRelation(const std::string& heroId, int chatTabType = ChatTabType::kWorld);
  // Sends the chat line for a snapshot. The player must then wait before sending another one, even if the server
  // refuses the line.
  void sendRelationChatMessage(int chatTabType, const Value& shareId, const std::string& heroId);
  // Fetches the snapshot {`id`} and opens it, or gives it to `gotoView`. Both get {`viewData`}, which is `Value()` if
  // the snapshot can't be read.
  void tryEnterRelationInfo(const Value& data, Callback<void(Value)> gotoView = {});

 protected:
  void userInject() override;

 private:
  Inject<ChatSystem> _chatSystem{this};
  int64_t _coolsDownAtMs = 0;
};
