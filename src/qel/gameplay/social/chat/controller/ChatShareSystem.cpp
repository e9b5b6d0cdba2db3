#include "qel/gameplay/social/chat/controller/ChatShareSystem.h"

#include <stdexcept>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/service/ChatService.h"
#include "qel/utils/toast/ToastEvent.h"

void ChatShareSystem::chatShare(const Value& shareData, int tabType, int messageType) {
  if (messageType != MessageType::kReport) throw std::invalid_argument("only battle reports are shared in the chat");
  const int channelId = TabTypeToChannelId(tabType);
  if (_chatSystem->getChat()->getRoomId(channelId).empty())
    return void(dispatch(ShowTipEvent(Strings::get("Chat_NoClub"))));
  const Value params =
      Value::map({{"roomType", channelId}, {"reportId", shareData["reportId"]}, {"gameEnv", shareData["gameEnv"]}});
  _service->requestShare(params, onSuccess([this](const Value& message) {
                           _chatSystem->getChat()->syncMessage(message);
                           dispatch(ShowTipEvent(Strings::get("Chat_Shared")));
                           dispatch(Event(EVT_CHAT_SEND_MESSAGE_SUCC));
                         }));
}

int ChatShareSystem::getTimesLeft(int tabType) const {
  const auto shared = _shared.find(TabTypeToChannelId(tabType));
  return ConfigReader::getConfigValue("Chat_Share_Times").asInt32() - (shared == _shared.end() ? 0 : shared->second);
}

void ChatShareSystem::syncDiff(std::string_view, const Value& data) {
  for (const auto& [channelId, times] : data.entries()) _shared[Value(channelId).asInt32()] = times.asInt32();
}
