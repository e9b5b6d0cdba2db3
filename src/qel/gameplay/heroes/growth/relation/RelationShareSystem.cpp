#include "qel/gameplay/heroes/growth/relation/RelationShareSystem.h"

#include "foundation/Json.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/model/ChatChannel.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

void RelationShareSystem::userInject() {
  UrlEntryManage::setTryEnter("HeroRelationChatView",
                              whileAlive([this](URLContext&, const Value& data, const Callback<void(Value)>& gotoView) {
                                tryEnterRelationInfo(data, gotoView);
                              }));
}

void RelationShareSystem::shareHeroRelation(const std::string& heroId, int chatTabType) {
  _service->shareHeroRelation(Value::map({{"heroId", heroId}}), true,
                              onSuccess([this, heroId, chatTabType](const Value& shareId) {
                                sendRelationChatMessage(chatTabType, shareId, heroId);
                              }));
}

void RelationShareSystem::sendRelationChatMessage(int chatTabType, const Value& shareId, const std::string& heroId) {
  const auto tell = [this](const char* key) { dispatch(ShowTipEvent(Strings::get(key))); };
  const int channelId = TabTypeToChannelId(chatTabType);
  const ChatChannel* channel = _chatSystem->getChat()->getChannel(channelId);
  if (!channel) return tell("Chat_Text8");
  if (!channel->getRoomTypeAndId())
    return tell(channelId == ChannelId::kUnion  ? "Chat_Text7"
                : channelId == ChannelId::kTeam ? "Chat_Text6"
                                                : "Chat_Text8");
  const int64_t now = GameServerAgent::remoteTimeMillis();
  if (now < _coolsDownAtMs) return tell("Chat_Tip1");
  _coolsDownAtMs = now + ConfigReader::getConfigValue("Chat_Send_CD").asInt(10) * 1000;
  _chatSystem->sendContent(channelId, "Announce_Relation", Value::map({{"heroId", heroId}, {"id", shareId}}),
                           whileAlive([this, tell](const Value&) {
                             tell("RelationText10");
                             _chatSystem->updateActiveMember();
                           }));
}

void RelationShareSystem::tryEnterRelationInfo(const Value& data, Callback<void(Value)> gotoView) {
  if (!gotoView)
    gotoView = [this](Value viewData) { dispatch(ViewEvent(EVT_PUSH_VIEW, "HeroRelationChatView", {}, viewData)); };
  _service->findHeroRelationShare(Value::map({{"id", data["id"]}}), true, onSuccess([gotoView](const Value& snapshot) {
                                    gotoView(Value::map({{"viewData", parseJson(snapshot.text())}}));
                                  }));
}
