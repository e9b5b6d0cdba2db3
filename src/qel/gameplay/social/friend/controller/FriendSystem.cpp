#include "qel/gameplay/social/friend/controller/FriendSystem.h"

#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoEvents.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/friend/FriendEvents.h"
#include "qel/gameplay/social/friend/service/FriendService.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

Value namePlayer(const std::string& rid) { return rid.empty() ? Value::map() : Value::map({{"rid", rid}}); }

// Returns the text as markup. Markup in the player's name has no effect.
std::string withName(std::string_view key, const std::string& nickname, std::string_view color) {
  return "<font size='22' color='" + std::string(color) + "'>" +
         GameStyle::escapeMarkup(Strings::get(key, {{"name", nickname}})) + "</font>";
}

}  // namespace

void FriendSystem::userInject() {
  mapEventListener(EVT_PLAYERINFO_BLACKLIST, &FriendSystem::onCardBlacklist);
  UrlEntryManage::setTryEnter("FriendMainView",
                              whileAlive([this](URLContext&, const Value& data, const auto&) { tryEnter(data); }));
  auto getText = [this](const std::string& rid) {
    const bool canAdd = _systemKeeper->isUnlock("Friend_Entrance") && !_model.findBond(rid) && !_model.isBlocked(rid);
    return canAdd ? Strings::get("Friend_Add") : "";
  };
  _playerInfoSystem->addCardButton(
      {.name = "addFriend", .getText = whileAlive(getText), .onClick = bind(&FriendSystem::requestAddFriend)});
  _playerInfoSystem->setBlacklistText(whileAlive([this](const std::string& rid) {
    return Strings::get(_model.isBlocked(rid) ? "BlackList_4" : "PlayerInfo_Blacklist");
  }));
}

bool FriendSystem::tryEnter(const Value& data, const Callback<void(Value)>&) {
  const auto unlock = _systemKeeper->isUnlock("Friend_Entrance");
  if (unlock)
    requestPage(kFriendType::kGame, 1, _model.getRequestCountPerTime(), true,
                [this, data] { dispatch(PopupEvent("FriendMainView", data)); });
  else
    dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

bool FriendSystem::hasRedPoint() {
  return _model.getFriendApplyCount() > 0 || _model.canTakeAny() || _chatSystem->getChat()->hasAnyUnread();
}

void FriendSystem::tell(EventType type) {
  dispatch(Event(type));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void FriendSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.friends") _model.syncFriends(data);
  if (part == "player.blackList") _model.syncBlackList(data);
  if (part == "player.friendApplies") _model.syncApplies(data);
  if (part == "player.friendTimes") _model.syncTimes(data);
  if (part == "extra.friendApplyCount") _model.setFriendApplyCount(data.asInt32());
}

void FriendSystem::doReset(std::string_view, const Value&, const Value&) {
  dispatch(Event(EVT_FRIEND_SYSTEM_RESET_SUCC));
}

void FriendSystem::listenPush() { _service->listenChanges(bind(&FriendSystem::onPush)); }

// Called when another player has changed something, such as by an application. The player's own data come with the
// answer to the request.
void FriendSystem::onPush(int, const Value& push) {
  const bool isApply = push["kind"] == "apply";
  _hasNewApplyFriends |= isApply;
  const int last =
      std::max(_model.getRequestCountPerTime(), static_cast<int>(_model.getFriendList(kFriendType::kGame).size()) + 1);
  requestPage(kFriendType::kGame, 1, std::min(last, _model.getMaxFriendsCount()), false, [=, this] {
    tell(EVT_FRIEND_GETFRIENDSLIST_SUCC);
    if (isApply) dispatch(Event(EVT_FRIENDAPPLY_REFRESH));
  });
}

// ---- Lists

void FriendSystem::requestPage(int kind, int first, int last, bool blockUI, Callback<void()> callback) {
  _service->requestList(Value::map({{"kind", kind}, {"start", first}, {"end", last}}), blockUI,
                        onSuccess([=, this](const Value& page) {
                          _model.syncPage(kind, first, page);
                          _model.setFriendApplyCount(page["applyCount"].asInt32());
                          // Friends who are online come first. If somebody changed places between two pages, the list
                          // has a gap, and is fetched as a whole.
                          const bool isLastPage = page["total"].asInt() <= last;
                          if (first > 1 && isLastPage && isDataEnough(kind))
                            return requestPage(kind, 1, _model.getMaxFriendsCount(), blockUI, callback);
                          callback();
                        }));
}

void FriendSystem::requestFriendsList(int first, int last, Callback<void()> callback) {
  requestPage(kFriendType::kGame, first, last, false, [=, this] {
    callback();
    dispatch(Event(EVT_FRIEND_GETFRIENDSLIST_SUCC));
  });
}

void FriendSystem::requestFriendBlackList(int first, int last, Callback<void()> callback) {
  requestPage(kFriendType::kBlackList, first, last, true, std::move(callback));
}

void FriendSystem::requestRecentList(Callback<void()> callback) {
  requestPage(kFriendType::kRecent, 1, _model.getRequestCountPerTime(), false, std::move(callback));
}

void FriendSystem::requestApplyList(bool blockUI) {
  requestPage(kFriendType::kApply, 1, _model.getMaxFriendsCount(), blockUI,
              [this] { tell(EVT_FRIEND_GETAPPLYLIST_SUCC); });
}

void FriendSystem::requestSearch(std::string_view text, Callback<void()> callback) {
  _service->requestSearch(Value::map({{"text", text}}), onSuccess([=, this](const Value& page) {
                            _model.syncPage(kFriendType::kFind, 1, page);
                            callback();
                          }));
}

std::string FriendSystem::formatOnlineTime(int64_t secondsOffline) {
  for (const auto& [seconds, key] :
       {std::pair{86400, "Friend_DaysAgo"}, {3600, "Friend_HoursAgo"}, {60, "Friend_MinutesAgo"}})
    if (secondsOffline >= seconds) return Strings::get(key, {{"count", secondsOffline / seconds}});
  return Strings::get("Friend_JustNow");
}

// ---- Friendships

void FriendSystem::requestAddFriend(const std::string& rid) {
  _service->requestApply(namePlayer(rid), onSuccess([=, this] {
                           _applied.insert(rid);
                           dispatch(ShowTipEvent(Strings::get("Friend_Applied")));
                           tell(EVT_FRIEND_ADD_SUCC);
                         }));
}

void FriendSystem::requestAnswerApply(const std::string& rid, bool agrees) {
  _service->requestAnswer(namePlayer(rid).set("agree", agrees),
                          onSuccess([this] { tell(EVT_FRIEND_AGREEORREFUSE_SUCC); }));
}

void FriendSystem::requestDeleteFriend(const std::string& rid) {
  _service->requestDelete(namePlayer(rid), onSuccess([this] { tell(EVT_FRIEND_DELECT_SUCC); }));
}

void FriendSystem::askToDelete(const std::string& rid, const std::string& nickname) {
  ask("Friend_Delete", "Friend_DeleteAsk", nickname, [=, this] { requestDeleteFriend(rid); });
}

void FriendSystem::ask(std::string_view titleKey, std::string_view contentKey, const std::string& nickname,
                       Callback<void()> onYes) {
  const Value question = Value::map({{"title", Strings::get(titleKey)},
                                     {"content", withName(contentKey, nickname, "#232e3f")},
                                     {"sureBtn", Value::map()},
                                     {"cancelBtn", Value::map()}});
  dispatch(PopupEvent("alertView", question, whileAlive([onYes](const Value& answer) {
                        if (isConfirmed(answer)) onYes();
                      })));
}

// ---- Gifts

void FriendSystem::requestGiveGift(const std::string& rid, Callback<void()> callback) {
  _service->requestGive(namePlayer(rid), onSuccess([=, this](const Value& data) {
                          dispatch(ShowTipEvent(Strings::get("Friend_Given", {{"count", data["count"]}})));
                          callback();
                          tell(EVT_FRIEND_SENDPOWER_SUCC);
                        }));
}

void FriendSystem::requestTakeGift(const std::string& rid) {
  _service->requestTake(namePlayer(rid), onSuccess([this](const Value& data) {
                          _developSystem->showRewards(data["rewards"]);
                          tell(EVT_FRIEND_GERPOWER_SUCC);
                        }));
}

void FriendSystem::giveAndTakeAll() {
  auto takeAll = [this] {
    if (_model.canTakeAny()) requestTakeGift({});
  };
  if (_model.canGiveAny(GameServerAgent::remoteTimestamp())) return requestGiveGift({}, takeAll);
  if (!_model.canTakeAny()) dispatch(ShowTipEvent(Strings::get("Friend_NothingToDo")));
  takeAll();
}

// ---- The black list

void FriendSystem::onCardBlacklist(const Event& event) {
  const std::string rid = event.getData()["rid"].asText(), nickname = event.getData()["nickname"].asText();
  if (_model.isBlocked(rid))
    askToUnblock(rid, nickname);
  else
    askToBlock(rid, nickname);
}

void FriendSystem::askToBlock(const std::string& rid, const std::string& nickname, Callback<void()> callback) {
  ask("BlackList_6", "BlackList_7", nickname, [=, this] { requestAddToBlacklist(rid, nickname, callback); });
}

void FriendSystem::askToUnblock(const std::string& rid, const std::string& nickname, Callback<void()> callback) {
  ask("BlackList_4", "BlackList_8", nickname, [=, this] { requestRemoveFromBlacklist(rid, nickname, callback); });
}

void FriendSystem::requestAddToBlacklist(const std::string& rid, const std::string& nickname,
                                         Callback<void()> callback) {
  _service->requestBlock(namePlayer(rid), onSuccess([=, this] {
                           dispatch(ShowTipEvent(withName("BlackList_Added", nickname, "#ffffff")));
                           callback();
                           tell(EVT_ADDTO_BLACKLIST_SUCC);
                         }));
}

void FriendSystem::requestRemoveFromBlacklist(const std::string& rid, const std::string& nickname,
                                              Callback<void()> callback) {
  _service->requestUnblock(namePlayer(rid), onSuccess([=, this] {
                             dispatch(ShowTipEvent(withName("BlackList_Removed", nickname, "#ffffff")));
                             callback();
                           }));
}
