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
//   _chatSystem->sendContent(ChannelId::kWorld, "Announce_Relation", Value::map({{"heroId", heroId}, {"id", id}}));
class ChatSystem : public Actor {
 public:
  ChatSystem();
  ~ChatSystem() override;

  Chat* getChat() { return &_chat; }
  // Opens the chat screen. `data` is {`tabType`}, or {`rid`} for the private conversation with that player.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Sets the player's room in that channel; "" for none.
  void setRoom(int channelId, const std::string& roomId);
  void requestChatHistory();
  // Updates the name, picture and level that stand beside the player's own lines.
  void updateActiveMember();

  // Says a row of "ChatContent" in that channel. If the player has no room there, shows a tip and returns false.
  bool sendContent(int channelId, std::string_view contentId, const Value& params,
                   Callback<void(const Value& message)> callback = {});
  // Sends a line. Of `messageData`, only `content`, or `contentId` and `params`, count. The line is shown once, whether
  // or not the caller also adds it with `Chat::syncMessage`. One of the two callbacks runs.
  void requestSendMessage(int roomType, const std::string& roomId, const Value& messageData,
                          Callback<void(const Value& message)> callback = {}, Callback<void()> onRefused = {});
  // Reports the player {`id`: rid} to the people who run the server.
  void requestReportPlayer(const Value& record, std::string_view reason, std::string_view text,
                           Callback<void()> callback);

  bool hasUnReceivedRedPocket() const;
  void requestSendRedPocket(std::string_view itemId);
  void requestOpenRedPocket(int64_t messageId);

  // Moves the toast of the player's own challenge to the right, so that it covers nothing left of `windowX`.
  void keepDateToastRightOf(float windowX);
  // Posts a challenge to anybody. While it waits, a toast counts down and no other battle can begin.
  void requestDateBattle(Callback<void()> onPosted = {});
  void requestCancelDate(int64_t messageId);
  // Accepts another player's challenge. Both games then dispatch EVT_CHAT_DATEBATTLE_ACCEPTED.
  void requestAcceptDate(int64_t messageId);
  void requestStartBattle(ResponseCallback answered);
  void requestFinishBattle(const Value& result, ResponseCallback answered);
  // Leaves the room of an accepted challenge. The host passes the challenge's message id, the guest 0.
  void requestLeaveRoom(int64_t messageId);
  // Returns how many more challenges pay the player today.
  int getPaidDatesLeft() const;

  // True if a private line is unread or a red packet can be opened.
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
