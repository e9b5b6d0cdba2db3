#include "qel/gameplay/contests/clubArena/model/ClubArena.h"

void ClubArenaScoreRecord::sync(const Value& row) {
  static_cast<RankRow&>(*this) = RankRow::fromServer(row);
  values = {row["value"].asText()};
}

void ClubArena::syncCounts(const Value& data) {
  _challengeTimes = data["challengeTimes"].asInt(_challengeTimes);
  _maxChallengeTimes = data["maxChallengeTimes"].asInt(_maxChallengeTimes);
  _buyTimes = data["buyTimes"].asInt(_buyTimes);
  _changePlayerTimes = data["changePlayerTimes"].asInt(_changePlayerTimes);
}

void ClubArena::syncTeam(const std::string& themeId, const Value& team) {
  if (team) _teams[themeId].sync(team, themeId);
}

void ClubArena::syncDiff(const Value& data) {
  syncCounts(data);
  for (const auto& [themeId, team] : data["teams"].entries()) {
    syncTeam(themeId, team);
    if (ClubArenaThemeEntry* theme = _season.getTheme().getThemeById(themeId))
      theme->sync(Value::map({{"selfRank", Value::map({{"combat", team["combat"]}})}}));
  }
}

void ClubArena::syncDel(const Value& data) {
  for (const auto& [themeId, gone] : data["teams"].entries()) {
    _teams.erase(themeId);
    if (ClubArenaThemeEntry* theme = _season.getTheme().getThemeById(themeId))
      theme->sync(Value::map({{"selfRank", Value::map({{"combat", 0}})}}));
  }
}

void ClubArena::syncMainInfo(const Value& data) {
  _season.synchronize(data["season"]);
  for (const Value& theme : data["season"]["themes"].items()) {
    syncTeam(theme["id"].asText(), theme["team"]);
    _rankSnap.set(theme["id"].text(), theme["selfRank"]["rank"]);
  }
  syncCounts(data);
  _mergeEndMs = data["isMerged"].asInt(_mergeEndMs);
  _totalScore = data["totalScore"].asInt(_totalScore);
  _clubScore = data["clubScore"].asInt(_clubScore);
  _clubRank = data["clubRank"].asInt(_clubRank);
  _canTakeReward = data["canTakeReward"].asFlag(_canTakeReward);
  _canTakeExtraReward = data["canTakeExtraReward"].asFlag(_canTakeExtraReward);
  _isRewardFull = data["rewardFull"].asFlag(_isRewardFull);
  _hasNewBattleReport = data["hasNewReport"].asFlag(_hasNewBattleReport);
}

void ClubArena::resetTeamData() {
  const Value& themes = _season.getClubArenaTheme();
  std::erase_if(_teams, [&](const auto& team) { return std::ranges::count(themes.items(), Value(team.first)) == 0; });
}

ClubArenaTeam* ClubArena::getTeamById(std::string_view themeId) {
  const auto found = _teams.find(themeId);
  return found == _teams.end() ? nullptr : &found->second;
}

std::string ClubArena::findThemeOfHero(std::string_view heroId) const {
  for (const auto& [themeId, team] : _teams)
    if (team.isInTeam(heroId)) return themeId;
  return {};
}
