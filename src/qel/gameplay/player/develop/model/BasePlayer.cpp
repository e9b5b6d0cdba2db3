#include "qel/gameplay/player/develop/model/BasePlayer.h"

#include "qel/base/config/ConfigReader.h"

BasePlayer::BasePlayer() : _headFrame(ConfigReader::getConfigValue("InitialFrame").asText()) {}

void BasePlayer::synchronizeInfoDiff(const Value& player) {
  auto take = [&](const char* key, auto& member) {
    const Value& value = player[key];
    if (value.isNothing()) return;
    using Member = std::decay_t<decltype(member)>;
    if constexpr (std::is_same_v<Member, std::string>)
      member = value.asText();
    else if constexpr (std::is_same_v<Member, Value>)
      member = value;
    else
      member = static_cast<Member>(value.asInt());
  };
  take("uid", _uid);
  take("rid", _rid);
  take("nickname", _nickName);
  take("headImg", _headId);
  if (!player["headFrame"].text().empty()) take("headFrame", _headFrame);
  take("slogan", _slogan);
  take("groupId", _groupId);
  take("level", _level);
  take("exp", _exp);
  take("vipLevel", _vipLevel);
  take("vipExp", _vipExp);
  take("memberLevel", _memberLevel);
  take("subscribeLevel", _subscribeLevel);
  take("combat", _combat);
  take("highestCombat", _highestCombat);
  take("topHeroesCombat", _topHeroesCombat);
  take("loginDays", _loginDays);
  take("createTime", _createTime);
  take("levelUpTime", _levelUpTime);
  take("bonusRewardInfo", _bonusRewardInfo);
  take("heroPotentialBreakCD", _heroPotentialBreakCD);
  syncFirstCharge(player["firstChargeReward"], _firstRecharge[0]);
  syncFirstCharge(player["oneHundredReward"], _firstRecharge[1]);
}

void BasePlayer::syncFirstCharge(const Value& data, FirstRecharge& offer) {
  offer.reachState = data["reachState"].asInt32(offer.reachState);
  offer.reachLoginDays = data["reachLoginDays"].asInt32(offer.reachLoginDays);
  // The server sends only the days that have changed. The others keep their state.
  for (const auto& [day, state] : data["reachRewardGet"].entries()) offer.reachRewardGet[day] = state.asInt32();
}
