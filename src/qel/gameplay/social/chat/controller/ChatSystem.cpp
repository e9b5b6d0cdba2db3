#include "qel/gameplay/social/chat/controller/ChatSystem.h"

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/service/ChatService.h"
#include "qel/gameplay/social/chat/view/DateBattleToastWidget.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

Value nameMessage(int64_t messageId) { return Value::map({{"messageId", messageId}}); }

}  // namespace

ChatSystem::ChatSystem() = default;
ChatSystem::~ChatSystem() = default;

void ChatSystem::userInject() {
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ChatSystem::updateActiveMember);
  addReportButton();
}

void ChatSystem::onDispose() {
  // The toast refers back to this System, so it is disposed of with it.
  if (_toast) std::exchange(_toast, nullptr)->dispose();
  Actor::onDispose();
}

void ChatSystem::startAfterLogin() {
  _isStarted = true;
  // Fetches what was said while the connection was down.
  mapEventListener(EVT_RECONNECTION_SUCC, &ChatSystem::requestChatHistory);
  mapEventListener(EVT_SCENE_ENTERED, &ChatSystem::onSceneEntered);
  updateActiveMember();
  requestChatHistory();
}

bool ChatSystem::tryEnter(const Value& data, const Callback<void(Value)>&) {
  const auto unlock = _systemKeeper->isUnlock("Chat_System");
  if (unlock)
    dispatch(ViewEvent(EVT_SHOW_POPUP, "chatMainView", {}, data));
  else
    dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

void ChatSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.rid") _chat.setOwnRid(data.asText());
  if (part == "player.dateBattleTimes") _paidDates = data.asInt32();
  if (part == "player.playerClub" && (data.has("clubId") || data == "$nil"))
    setRoom(ChannelId::kUnion, data["clubId"] == "$nil" ? "" : data["clubId"].asText());
  if (part != "player.blackList") return;
  for (const auto& [rid, time] : data.entries()) _chat.setBlocked(rid, time != "$nil");
  if (_isStarted) tellOfLines();
}

void ChatSystem::syncDel(std::string_view, const Value& data) {
  if (!data.isMap() || data.has("clubId")) setRoom(ChannelId::kUnion, "");
}

void ChatSystem::doReset(std::string_view, const Value&, const Value&) {
  dispatch(Event(EVT_CHAT_UPDATE_HOME_DATEBATTLE));
}

void ChatSystem::setRoom(int channelId, const std::string& roomId) {
  if (_chat.getRoomId(channelId) == roomId) return;
  _chat.setRoomId(channelId, roomId);
  if (!_isStarted) return;
  tellOfLines();
  if (!roomId.empty()) requestChatHistory();
}

void ChatSystem::updateActiveMember() {
  const Player& player = *_developSystem->getPlayer();
  _chat.syncSender(Value::map({{"rid", player.getRid()},
                               {"nickname", player.getNickName()},
                               {"headImg", player.getHeadId()},
                               {"headFrame", player.getHeadFrame()},
                               {"level", player.getLevel()}}));
}

// ---- Lines

void ChatSystem::tellOfLines() {
  dispatch(Event(EVT_CHAT_NEW_MESSAGE));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void ChatSystem::requestChatHistory() {
  _service->requestHistory(onSuccess([this](const Value& history) {
    _chat.syncHistory(history);
    tellOfLines();
    onDatesChanged();
  }));
}

void ChatSystem::listenPush() { _service->listenMessages(bind(&ChatSystem::onPush)); }

void ChatSystem::onPush(int, const Value& push) {
  if (push.has("messageId")) return onDateAccepted(push);
  const Value& message = push["message"];
  _chat.syncSender(push["sender"]);
  if (message["roomType"] == ChannelId::kDateBattle) {
    // If the player's own challenge has expired, its toast says so, unless its own clock has already done that.
    const bool isOwnRunOut = message["state"] == DateBattleState::kExpired && message["sender"] == _chat.getOwnRid();
    if (isOwnRunOut && _toast) _toast->runOut();
    _chat.syncChallenge(message);
    return onDatesChanged();
  }
  const bool isPacket = _chat.syncMessage(message)->getType() == MessageType::kRedPocket;
  // Public lines change no red dot outside the chat screen.
  if (!isPacket && message["roomType"] != ChannelId::kPrivate) return void(dispatch(Event(EVT_CHAT_NEW_MESSAGE)));
  tellOfLines();
}

bool ChatSystem::sendContent(int channelId, std::string_view contentId, const Value& params,
                             Callback<void(const Value&)> callback) {
  const ChatChannel* channel = _chat.getChannel(channelId);
  const std::optional<ChatRoom> room = channel ? channel->getRoomTypeAndId() : std::nullopt;
  if (room)
    requestSendMessage(room->type, room->id, Value::map({{"contentId", contentId}, {"params", params}}),
                       std::move(callback));
  else
    dispatch(ShowTipEvent(Strings::get(channelId == ChannelId::kUnion ? "Chat_NoClub" : "Chat_NoRoom")));
  return room.has_value();
}

void ChatSystem::requestSendMessage(int roomType, const std::string& roomId, const Value& messageData,
                                    Callback<void(const Value&)> callback, Callback<void()> onRefused) {
  Value params = Value::map({{"roomType", roomType}, {"roomId", roomId}});
  for (const char* key : {"content", "contentId", "params"})
    if (messageData[key]) params.set(key, messageData[key]);
  _service->requestSend(params, whileAlive([=, this](const Response& response) {
                          if (response.isSuccess()) callback(response.data);
                          if (_chat.dropUnsent(params)) dispatch(Event(EVT_CHAT_NEW_MESSAGE));
                          if (!response.isSuccess()) return onRefused();
                          _chat.syncMessage(response.data);
                          dispatch(Event(EVT_CHAT_SEND_MESSAGE_SUCC));
                        }));
}

// ---- Reports

void ChatSystem::addReportButton() {
  _playerInfoSystem->addCardButton({
      .name = "report",
      .getText = whileAlive([this](const std::string&) {
        return _systemKeeper->isUnlock("Report") ? Strings::get("Report_Button") : "";
      }),
      .onClick = whileAlive([this](const std::string& rid) {
        dispatch(PopupEvent("ChatReportPlayerView", Value::map({{"record", Value::map({{"id", rid}})}})));
      }),
  });
}

void ChatSystem::requestReportPlayer(const Value& record, std::string_view reason, std::string_view text,
                                     Callback<void()> callback) {
  _service->requestReport(Value::map({{"rid", record["id"]}, {"reason", reason}, {"text", text}}), onSuccess([=, this] {
                            dispatch(ShowTipEvent(Strings::get("Report_Sent")));
                            callback();
                          }));
}

// ---- Red packets

bool ChatSystem::hasUnReceivedRedPocket() const {
  return !_chat.getWaitingRedPockets(GameServerAgent::remoteTimestamp()).empty();
}

void ChatSystem::requestSendRedPocket(std::string_view itemId) {
  _service->requestSendRedPocket(Value::map({{"itemId", itemId}}), onSuccess([this](const Value& message) {
                                   _chat.syncMessage(message);
                                   dispatch(Event(EVT_CHAT_SEND_MESSAGE_SUCC));
                                   dispatch(Event(EVT_CHAT_UPDATE_HOME_REDPOCKET));
                                 }));
}

void ChatSystem::requestOpenRedPocket(int64_t messageId) {
  _service->requestOpenRedPocket(nameMessage(messageId), onSuccess([this](const Value& data) {
                                   _developSystem->showRewards(data["rewards"]);
                                   dispatch(Event(EVT_CHAT_UPDATE_HOME_REDPOCKET));
                                 }));
}

// ---- Challenges

int ChatSystem::getPaidDatesLeft() const {
  return std::max(0, ConfigReader::getConfigValue("DateBattle_PaidTimes").asInt32() - _paidDates);
}

void ChatSystem::requestDateBattle(Callback<void()> onPosted) {
  _service->requestChallenge(onSuccess([=, this](const Value& challenge) {
    _chat.syncChallenge(challenge);
    showDateToast();
    onDatesChanged();
    onPosted();
  }));
}

void ChatSystem::showDateToast() {
  if (_toast) _toast->dispose();
  _toast = make<DateBattleToastWidget>(DateBattleToastWidget::createWidgetNode().get());
  getInjector()->injectInto(_toast.get());
  dispatch(DateBattleToastEvent(_toast.get()));
}

void ChatSystem::keepDateToastRightOf(float windowX) {
  if (_toast && _toast->getView()) _toast->keepRightOf(windowX);
}

// Called after a change of scene, which has removed the toast. Shows it again if the player's challenge still waits.
void ChatSystem::onSceneEntered() {
  if (_chat.getDateBattle()->isWaiting() && DateBattleToastWidget::getSecondsLeft(*_chat.getDateBattle()) > 0)
    showDateToast();
}

void ChatSystem::onDatesChanged() {
  if (_toast && !_chat.getDateBattle()->isWaiting()) std::exchange(_toast, nullptr)->dispose();
  dispatch(Event(EVT_CHAT_UPDATE_HOME_DATEBATTLE));
}

void ChatSystem::requestCancelDate(int64_t messageId) {
  _service->requestCancelDate(nameMessage(messageId), onSuccess([=, this] {
                                _chat.getDateBattle()->remove(messageId);
                                onDatesChanged();
                              }));
}

void ChatSystem::requestAcceptDate(int64_t messageId) {
  _service->requestAcceptDate(nameMessage(messageId), onSuccess(bind(&ChatSystem::onDateAccepted)));
}

void ChatSystem::onDateAccepted(const Value& data) {
  _chat.getDateBattle()->remove(data["messageId"].asInt());
  _chat.getDateBattle()->removeOf(_chat.getOwnRid());
  onDatesChanged();
  dispatch(Event(EVT_CHAT_DATEBATTLE_ACCEPTED,
                 Value::map({{"type", "DateBattle"}, {"messageId", data["messageId"]}, {"room", data["room"]}})));
}

void ChatSystem::requestStartBattle(ResponseCallback answered) { _service->requestStartBattle(std::move(answered)); }
void ChatSystem::requestFinishBattle(const Value& result, ResponseCallback answered) {
  _service->requestFinishBattle(result, std::move(answered));
}
void ChatSystem::requestLeaveRoom(int64_t messageId) { _service->requestLeaveRoom(nameMessage(messageId)); }
