#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/rules/ChatRules.h"

class ChatSystem;

// Shows a hero's relations in the chat: the server keeps a snapshot, and the line carries its id.
class RelationShareSystem : public GrowthSystem {
 public:
  void shareHeroRelation(const std::string& heroId, int chatTabType = ChatTabType::kWorld);
  // Its cool-down starts whether or not the line gets through.
  void sendRelationChatMessage(int chatTabType, const Value& shareId, const std::string& heroId);
  // {`id`}. The view gets {`viewData`}, which is nothing for a snapshot that can't be read.
  void tryEnterRelationInfo(const Value& data, Callback<void(Value)> gotoView = {});

 protected:
  void userInject() override;

 private:
  Inject<ChatSystem> _chatSystem{this};
  int64_t _coolsDownAtMs = 0;
};
