#include "qel/gameplay/heroes/league/controller/SchoolLeagueSystem.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/league/LeagueEvents.h"
#include "qel/gameplay/heroes/league/service/SchoolLeagueService.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/ResultCode.h"

void SchoolLeagueSystem::tryEnterSchoolLeague(const Value& data, const Callback<void(Value)>& gotoView) {
  requestLeageuData([=, this] {
    if (gotoView)
      gotoView(data);
    else
      dispatch(ViewEvent(EVT_PUSH_VIEW, "SchoolLeagueMainView"));
  });
}

bool SchoolLeagueSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  tryEnterSchoolLeague(data, gotoView);
  return true;
}

void SchoolLeagueSystem::syncDiff(std::string_view, const Value&) {
  getLeague().sync(_developSystem->getPlayer()->getDevelopment("leagueInfo"));
}

SchoolLeague& SchoolLeagueSystem::getLeague() const { return *_developSystem->getPlayer()->getSchoolLeague(); }

bool SchoolLeagueSystem::isLeagueOpen(std::string_view leagueId) const {
  const Value& league = ConfigReader::getRecordById("LeagueMain", leagueId);
  return league && _systemKeeper->isConditionReached(league["UnlockType"]);
}

int SchoolLeagueSystem::checkCanClick(std::string_view heroId, std::string_view leagueId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  if (!hero) return 0;
  const LeagueRecord::HeroData recorded = getLeagueRecordById(leagueId).getHeroDataById(heroId);
  return !recorded.isUnlocked() || recorded.star < hero->getStar();
}

int SchoolLeagueSystem::countDueHeroes(std::string_view leagueId) const {
  if (!isLeagueOpen(leagueId)) return 0;
  int count = 0;
  for (const Value& heroId : ConfigReader::getDataByNameIdAndKey("LeagueMain", leagueId, "HeroList").items())
    count += checkCanClick(heroId.text(), leagueId);
  return count;
}

bool SchoolLeagueSystem::checkLeagueRed(std::string_view leagueId, bool main) const {
  constexpr int kDueForMainEntry = 3;
  if (!_systemKeeper->isUnlock("SchoolLeague")) return false;
  if (!leagueId.empty()) return countDueHeroes(leagueId) > 0;
  int count = 0;
  for (const auto& [id, league] : ConfigReader::getDataTable("LeagueMain").entries()) count += countDueHeroes(id);
  return count >= (main ? kDueForMainEntry : 1);
}

std::pair<int, int> SchoolLeagueSystem::checkHeroUpdateQualityLevel(int lastQuality, int curQuality) {
  const Value& levels = ConfigReader::getConfigValue("BeStronger_QualityLevel");
  return {levels[std::to_string(lastQuality)].asInt32(1), levels[std::to_string(curQuality)].asInt32(1)};
}

void SchoolLeagueSystem::requestLeageuData(Callback<void()> callFunc) {
  _service->getLeagueData(Value::map(), true, onSuccess([callFunc] { callFunc(); }));
}

auto SchoolLeagueSystem::tellSuccess(EventType event, Callback<void()> callFunc) {
  return onSuccess([=, this](const Value& data) {
    dispatch(Event(event, Value::map({{"resCode", GS_SUCCESS}, {"data", data}})));
    callFunc();
  });
}

void SchoolLeagueSystem::unLockHero(const Value& data, Callback<void()> callFunc) {
  _service->unlockHero(Value::map({{"heroId", data["heroId"]}}), true,
                       tellSuccess(EVT_SCHOOLLEAGUE_UNLOCK_HERO_SUCC, callFunc));
}

void SchoolLeagueSystem::updateHero(const Value& data, Callback<void()> callFunc) {
  _service->updateHero(Value::map({{"heroId", data["heroId"]}}), true,
                       tellSuccess(EVT_SCHOOLLEAGUE_UPDATE_HERO_SUCC, callFunc));
}
