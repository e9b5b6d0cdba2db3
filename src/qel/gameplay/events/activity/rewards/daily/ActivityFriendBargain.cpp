#include "qel/gameplay/events/activity/rewards/daily/ActivityFriendBargain.h"

#include "foundation/TimeUtil.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/RewardEventRules.h"

void FriendBargainBoundInfo::synchronize(const Value& data) {
  const auto take = [](std::string& field, const Value& sent) {
    if (sent) field = sent.asText();
  };
  take(activityId, data["activityId"]);
  take(ownCDKey, data["ownCDKey"]);
  take(rid, data["rid"]);
  if (data.has("finishedTaskIds")) finishedTaskIds = data["finishedTaskIds"];
  const Value& extra = data["extraInfo"];
  take(headImg, extra["headImg"]);
  take(headFrame, extra["headFrame"]);
  take(nickName, extra["nickname"]);
  take(serverId, extra["serverId"]);
  take(serverName, extra["serverName"]);
  level = extra["level"].asInt32(level);
  vipLevel = extra["vipLevel"].asInt32(vipLevel);
  if (data["isNewFriend"].isOn()) isNewFriend = true;
}

ActivityFriendBargain::ActivityFriendBargain(std::string id)
    : BaseActivity(std::move(id)), _friendInfo(static_cast<size_t>(getFriendMax())) {}

void ActivityFriendBargain::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  if (data["alreadyBuy"].isOn()) _alreadyBuy = true;
  _boundPlayer = data["boundPlayer"].asInt32(_boundPlayer);
  _hasInvited = data["hasInvited"].asFlag(_hasInvited);
  if (data.has("kept")) _ownCode = data["kept"]["code"].asText();
  if (data.has("boundTo")) _boundTo = data["boundTo"];
  size_t place = 0;
  for (FriendBargainBoundInfo& slot : _friendInfo) {
    slot.synchronize(data["friendInfo"][place++]);
    if (std::ranges::count(data["newFriend"].items(), Value(slot.ownCDKey)) > 0) slot.isNewFriend = true;
  }
}

double ActivityFriendBargain::getDiscount() const {
  return RewardEventRules::getBargainFactor(getActivityConfig()["bargain"], _boundPlayer);
}

double ActivityFriendBargain::getNextDiscount() const {
  if (_boundPlayer >= getFriendMax()) return 0;
  return RewardEventRules::getBargainFactor(getActivityConfig()["bargain"], _boundPlayer + 1);
}
