#include "qel/gameplay/player/playerInfo/model/PlayerInfoRecords.h"

void PlayerInfoBasicRecord::sync(const Value& data) {
  auto take = [&](const char* key, std::string& member) {
    if (data.has(key)) member = data[key].asText();
  };
  take("rid", _rid);
  take("nickname", _nickName);
  take("headImg", _headId);
  take("headFrame", _headFrame);
  take("clubName", _clubName);
  take("slogan", _slogan);
  _level = data["level"].asInt32(_level);
  _vipLevel = data["vip"].asInt32(_vipLevel);
  _combat = data["combat"].asInt(_combat);
  _isComputer = data["isComputer"].asFlag(_isComputer);
  if (data.has("energyInfo")) _energyInfo = {data["energyInfo"]["base"], data["energyInfo"]["speedRate"]};
}

void PlayerInfoBasicRecord::lowerEnergyBase(int64_t amount) {
  if (!_energyInfo.base.isNothing()) _energyInfo.base = _energyInfo.base.asInt() - amount;
}

void PlayerInfoTeamRecord::sync(const Value& data) {
  if (data.has("team") || data.has("teams")) {
    _teams.clear();
    _firstHands.clear();
    const Value teams = data.has("teams") ? data["teams"] : Value::list({data["team"]});
    for (const Value& team : teams.items()) {
      _teams.emplace_back(team);
      _firstHands.push_back(team["firstHand"].asInt());
    }
  }
  for (const auto& [heroId, hero] : data["heroes"].entries()) _heroes.insert_or_assign(heroId, PlayerInfoHero(hero));
}

const PlayerInfoHero* PlayerInfoTeamRecord::getMemberHero(int position, size_t team) const {
  const PlayerInfoTeam* found = getTeamByPos(team);
  return found ? getHeroDataById(found->getMemberHeroId(position)) : nullptr;
}

const PlayerInfoHero* PlayerInfoTeamRecord::getHeroDataById(const std::string& heroId) const {
  auto found = _heroes.find(heroId);
  return found == _heroes.end() ? nullptr : &found->second;
}
