#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/arena/service/ArenaService.h"
#include "qel/gameplay/events/activity/model/HeroBuffActivity.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/team/TeamEvents.h"
#include "qel/gameplay/heroes/team/view/TeamKeeper.h"
#include "qel/gameplay/player/develop/controller/CombatSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/utils/toast/ToastEvent.h"

Value ArenaSystem::describeEmbattle(ArenaTeamType type) const {
  const bool isTriple = _arena.isTriple(), hasTwoWaves = _arena.getSeasonConfig()["Waves"] == 2;
  const Value& battle = ConfigReader::getRecordById("BattleConfig", _arena.getSeasonConfig()["StageBattleConfig"]);
  const Value& matrix = _arena.getMatrix();
  Value data = Value::map(
      {{"env", GameEnvType::kArena},
       {"teamType", TeamType::kArena},
       {"arenaTeamType", type},
       {"teams", _arena.getTeams(type)},
       {"battleField", matrix["BattleField"]},
       {"maxHeroNumber", matrix["Martrix"]},
       {"maxStoolNum", matrix["Substitution"]},
       {"showStoolHero", matrix["Substitution"].asInt() > 0},
       {"tabType", -1},
       {"initPower", _developSystem->getEnergySystem()->getBasePower(battle["StageEnergy"], GameEnvType::kArena)},
       {"hideSchool", isTriple || hasTwoWaves},
       {"hideRestraintNode", isTriple}});
  data.set("viewName", isTriple      ? "ArenaTripleTeamLineupView"
                       : hasTwoWaves ? "ArenaSpecialTeamView"
                                     : "SpStageTeamView");
  for (const char* flag :
       {"onlyShowMainStage", "isOnlyShow", "forceSave", "showSaveBtn", "showScreenBtn", "showHeroBonus"})
    data.set(flag, true);
  if (const HeroBuffActivity* buff = findHeroBuff())
    data.set("heroRecommend", buff->getHeroTags()).set("recommendedHeroSkill", buff->getBuffShow());
  if (type == ArenaTeamType::kAttack)
    for (const auto& [id, hero] : _arena.getHelpHeroes().entries()) data.edit("helpHeroes").add(hero);
  return data;
}

void ArenaSystem::tryEnterEmbattle(std::optional<ArenaTeamType> wanted) {
  if (!_systemKeeper->isUnlock("Arena_System")) return;
  const ArenaTeamType type = wanted.value_or(_arena.isTriple() ? ArenaTeamType::kDefense : ArenaTeamType::kAttack);
  const auto keeper = make<TeamKeeper>();
  keeper->saveCallback = whileAlive([this, type](const Value& teams, bool isAutoSave, const TeamKeeper::Done& done) {
    const auto onAnswer = [done](bool isSaved) {
      if (isSaved) done();
    };
    if (_arena.isTriple()) return requestEmbattleAll(teams, type, onAnswer, isAutoSave);
    requestEmbattle(teams[0], type, 0, onAnswer, isAutoSave);
  });
  keeper->fillCallback = whileAlive([this, type](const TeamKeeper::Show& show) { requestAutoEmbattle(type, show); });
  dispatch(ViewEvent(EVT_PUSH_VIEW, "TeamEmbattleMainView", {}, describeEmbattle(type).set("keeper", keeper)));
}

void ArenaSystem::tryEnterTripleVersus(const Value& record, Callback<void()> battleFunc) {
  if (!_systemKeeper->isUnlock("Arena_System")) return;
  dispatch(ViewEvent(EVT_PUSH_VIEW, "ArenaTripleTeamVersusView", {},
                     Value::map({{"record", record}, {"battleFunc", toFunction(std::move(battleFunc))}})));
}

void ArenaSystem::announceTeams() {
  dispatch(Event(EVT_EMBATTLE_SUCC, Value::map({{"teamType", TeamType::kArena}})));
  dispatch(Event(EVT_TEAMCHANGE_SUCC));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

ResponseCallback ArenaSystem::whenSaved(ArenaTeamType type, SaveCallback callback, bool isAutoSave) {
  return whileAlive([=, this](const Response& response) {
    if (response.isSuccess()) {
      dispatch(ShowTipEvent(Strings::get(isAutoSave ? "Team_TEXT_12" : "Team_Saved")));
      _arena.syncArenaTeams(response.data, type);
      announceTeams();
    }
    if (callback) callback(response.isSuccess());
  });
}

void ArenaSystem::requestAutoEmbattle(ArenaTeamType type, Callback<void(const Value&)> callback) {
  _service->requestAutoEmbattle(Value::map({{"teamType", type}}), true, onSuccess([=, this](const Value& data) {
                                  _arena.syncArenaTeams(data, type);
                                  dispatch(ShowTipEvent(Strings::get("Arean_Text84")));
                                  callback(data["teams"]);
                                  announceTeams();
                                }));
}

void ArenaSystem::requestEmbattle(const Value& team, ArenaTeamType type, int index, SaveCallback callback,
                                  bool isAutoSave) {
  _service->requestEmbattle(Value::map({{"teamType", type}, {"teamIndex", index}, {"team", team}}), true,
                            whenSaved(type, callback, isAutoSave));
}

void ArenaSystem::requestEmbattleAll(const Value& teams, ArenaTeamType type, SaveCallback callback, bool isAutoSave) {
  _service->requestEmbattleAll(Value::map({{"teamType", type}, {"teams", teams}}), true,
                               whenSaved(type, callback, isAutoSave));
}

int64_t ArenaSystem::countFielded(ArenaTeamType type) const {
  int64_t fielded = 0;
  for (const Value& team : _arena.getTeams(type).items()) fielded += std::ssize(TeamRules::getMembers(team));
  return fielded;
}

// A lent hero whom he owns as well counts once.
int64_t ArenaSystem::getArenaCanUseHeroCount(ArenaTeamType type) const {
  const HeroSystem& heroes = *_developSystem->getHeroSystem();
  auto usable = static_cast<int64_t>(heroes.getHeroCount());
  if (type == ArenaTeamType::kAttack)
    for (const auto& [id, hero] : _arena.getHelpHeroes().entries()) usable += !heroes.hasHero(id);
  return std::min(usable, _arena.getMatrix()["Martrix"].asInt() * int64_t{ArenaTeamCapacity});
}

bool ArenaSystem::isArenaTripleCanEmbattle(ArenaTeamType type) const {
  return countFielded(type) < getArenaCanUseHeroCount(type);
}

bool ArenaSystem::isArenaCanEmbattle() const {
  if (_arena.isTriple())
    return isArenaTripleCanEmbattle(ArenaTeamType::kAttack) || isArenaTripleCanEmbattle(ArenaTeamType::kDefense);
  const Value& matrix = _arena.getMatrix();
  const int64_t room =
      matrix["Martrix"].asInt() * _arena.getSeasonConfig()["Waves"].asInt() + matrix["Substitution"].asInt();
  const auto owned = static_cast<int64_t>(_developSystem->getHeroSystem()->getHeroCount());
  return countFielded(ArenaTeamType::kAttack) < std::min(room, owned);
}

std::string ArenaSystem::getTripleTeamName(size_t number) const {
  return Strings::get("Arena_MultipleMatches_" + std::to_string(number));
}

int64_t ArenaSystem::getTeamCombat(const Value& team) const {
  const HeroSystem& heroes = *_developSystem->getHeroSystem();
  int64_t combat = heroes.getStrength().getTeamCombat(team, TeamType::kArena, GameEnvType::kArena);
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    if (!heroes.hasHero(member.heroId)) combat += _arena.getHelpHeroes()[member.heroId]["combat"].asInt();
  return combat;
}

Value ArenaSystem::describeHero(const std::string& heroId) const {
  if (const Hero* hero = _developSystem->getHeroSystem()->getHeroById(heroId)) return hero->getIconInfo();
  return Value(_arena.getHelpHeroes()[heroId]).set("id", heroId);
}
