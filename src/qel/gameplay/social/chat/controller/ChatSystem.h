#pragma once

#include "qel/base/server/Request.h"
#include "qel/gameplay/social/chat/model/Chat.h"
#include "vosk/Actor.h"

class ChatService;
class DateBattleToastWidget;
class DevelopSystem;
class PlayerInfoSystem;
class SystemKeeper;

// The chat: lines, red packets, challenges and reports. A feature lets the player say a row of "ChatContent":
//
//   _chatSystem->sendContent(ChannelId::kWorld, "Announce_Relation", Value::map({{"shareId", id}}));
class ChatSystem : public Actor {
 public:
  ChatSystem();
  ~ChatSystem() override;

  Chat* getChat() { return &_chat; }
  // Opens the chat screen: {`tabType`}, or {`rid`} to talk to somebody.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // The team's feature tells in which room the player is; "" for none.
  void setRoom(int channelId, const std::string& roomId);
  void requestChatHistory();
  // Others see the player as he is now.
  void updateActiveMember();

  // Tells the player, and gives false, when he has no room in that channel.
  bool sendContent(int channelId, std::string_view contentId, const Value& params,
                   Callback<void(const Value& message)> callback = {});
  // Of the message only `content`, or `contentId` and `params`, count. It shows once, whether or not the caller adds
  // it with `Chat::syncMessage`, before or after. One of the callbacks runs.
  void requestSendMessage(int roomType, const std::string& roomId, const Value& messageData,
                          Callback<void(const Value& message)> callback = {}, Callback<void()> onRefused = {});
  // `record` is {`id`}.
  void requestReportPlayer(const Value& record, std::string_view reason, std::string_view text,
                           Callback<void()> callback);

  bool hasUnReceivedRedPocket() const;
  void requestSendRedPocket(std::string_view itemId);
  void requestOpenRedPocket(int64_t messageId);

  // The player's own challenge leaves this much of the upper edge free, from the left.
  void keepDateToastRightOf(float windowX);
  // While the challenge waits, a toast counts down and no other battle can begin.
  void requestDateBattle(Callback<void()> onPosted = {});
  void requestCancelDate(int64_t messageId);
  // Both sides hear by EVT_CHAT_DATEBATTLE_ACCEPTED.
  void requestAcceptDate(int64_t messageId);
  void requestStartBattle(ResponseCallback answered);
  void requestFinishBattle(const Value& result, ResponseCallback answered);
  // The guest gives 0.
  void requestLeaveRoom(int64_t messageId);
  // How many more challenges pay today.
  int getPaidDatesLeft() const;

  // A private line or a red packet waits.
  bool hasRedPoint() override { return _chat.hasAnyUnread() || hasUnReceivedRedPocket(); }
  void startAfterLogin() override;
  void listenPush() override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view part, const Value& data) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void onPush(int pushId, const Value& push);
  void onDateAccepted(const Value& data);
  void onDatesChanged();
  void showDateToast();
  void onSceneEntered();
  void tellOfLines();
  void addReportButton();

  Inject<ChatService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Chat _chat;
  Ref<DateBattleToastWidget> _toast;
  int _paidDates = 0;
  bool _isStarted = false;
};
