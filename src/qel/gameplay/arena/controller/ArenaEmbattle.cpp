/*
 * Opens the arena's views for editing and comparing teams, saves edited teams, and tells whether
 * more heroes could be fielded. `tryEnterEmbattle` packs the season's rules and the current teams
 * into the data of the editing view, along with a callback that leads back to
 * `requestEmbattleAll`. A successful save updates `_arena`, which the checks for free room read.
 */
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/activity/model/HeroBuffActivity.h"
#include "qel/gameplay/arena/controller/ArenaSystem.h"
#include "qel/gameplay/arena/service/ArenaService.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/hero/controller/HeroSystem.h"
#include "qel/gameplay/team/TeamEvents.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/utils/toast/ToastEvent.h"

void ArenaSystem::tryEnterEmbattle(std::optional<ArenaTeamType> wanted) {
  if (!_systemKeeper->isUnlock("Arena_System")) return;
  const bool isTriple = _arena.isTriple(), hasTwoWaves = _arena.getSeasonConfig()["Waves"] == 2;
  // Without a wanted type, a triple season opens the defense teams and any other season the attack
  // team.
  const ArenaTeamType type = wanted.value_or(isTriple ? ArenaTeamType::kDefense : ArenaTeamType::kAttack);
  const Value& matrix = _arena.getMatrix();
  Value data = Value::map({{"env", GameEnvType::kArena},
                           {"teamType", TeamType::kArena},
                           {"arenaTeamType", type},
                           {"teams", _arena.getTeams(type)},
                           {"battleField", matrix["BattleField"]},
                           {"maxHeroNumber", matrix["Martrix"]},
                           {"maxStoolNum", matrix["Substitution"]},
                           {"showStoolHero", matrix["Substitution"].asInt() > 0},
                           {"hideSchool", isTriple || hasTwoWaves},
                           {"hideRestraintNode", isTriple}});
  // Triple comes first, so a triple season with two waves still gets the triple view.
  data.set("viewName", isTriple      ? "ArenaTripleTeamLineupView"
                       : hasTwoWaves ? "ArenaSpecialTeamView"
                                     : "SpStageTeamView");
  for (const char* flag :
       {"onlyShowMainStage", "isOnlyShow", "forceSave", "showSaveBtn", "showScreenBtn", "showHeroBonus"})
    data.set(flag, true);
  if (const HeroBuffActivity* buff = findHeroBuff())
    data.set("heroRecommend", buff->getHeroTags()).set("recommendedHeroSkill", buff->getBuffShow());
  // Borrowed heroes are offered for attack only, so a defense team's data has no `helpHeroes`.
  if (type == ArenaTeamType::kAttack)
    for (const auto& [id, hero] : _arena.getHelpHeroes().entries()) data.edit("helpHeroes").add(hero);
  // `whileAlive` guards the captured `this`, as the view holds the callback and may call it later.
  // The view's own `done` runs after the save has succeeded.
  const auto save = whileAlive([this, type](const Value& request) {
    requestEmbattleAll(request["teams"], type, [done = request["done"]] { done.asFunction()({}); });
  });
  // The view's data holds values, so the typed callback is wrapped in a function that takes and
  // returns a `Value`.
  data.set("saveCallback", Value::Function([save = Callback<void(const Value&)>(save)](const Value& request) {
             save(request);
             return Value();
           }));
  dispatch(ViewEvent(EVT_PUSH_VIEW, "TeamEmbattleMainView", {}, data));
}

void ArenaSystem::tryEnterTripleVersus(const Value& record, Callback<void()> battleFunc) {
  if (!_systemKeeper->isUnlock("Arena_System")) return;
  const Value::Function fight = [battleFunc](const Value&) {
    battleFunc();
    return Value();
  };
  dispatch(ViewEvent(EVT_PUSH_VIEW, "ArenaTripleTeamVersusView", {},
                     Value::map({{"record", record}, {"battleFunc", fight}})));
}

void ArenaSystem::requestEmbattleAll(const Value& teams, ArenaTeamType type, Callback<void()> onSaved) {
  const Value params = Value::map({{"teamType", type}, {"teams", teams}});
  _service->requestEmbattleAll(params, true, onSuccess([=, this](const Value& data) {
                                 dispatch(ShowTipEvent(Strings::get("Team_Saved")));
                                 // The model is updated before the events below go out, so that
                                 // their listeners read the new teams. `onSaved` comes last and
                                 // may be empty.
                                 _arena.syncArenaTeams(data, type);
                                 dispatch(Event(EVT_EMBATTLE_SUCC, Value::map({{"teamType", TeamType::kArena}})));
                                 dispatch(Event(EVT_TEAMCHANGE_SUCC));
                                 dispatch(Event(EVT_REDPOINT_REFRESH));
                                 if (onSaved) onSaved();
                               }));
}

// Compares the heroes already fielded with the smaller of two limits, the places and the usable
// heroes. With 5 places, 2 waves, 2 substitutes and a single team, there is room for 5 * 2 + 2 =
// 12. A player with 9 heroes is limited to 9, so 8 fielded heroes give true and 9 give false.
bool ArenaSystem::hasRoomInTeams(ArenaTeamType type) const {
  const Value& matrix = _arena.getMatrix();
  const int64_t teams = _arena.isTriple() ? int64_t{ArenaTeamCapacity} : 1;
  const int64_t room =
      teams * (matrix["Martrix"].asInt() * _arena.getSeasonConfig()["Waves"].asInt() + matrix["Substitution"].asInt());
  const HeroSystem& heroes = *_developSystem->getHeroSystem();
  auto usable = static_cast<int64_t>(heroes.getHeroCount());
  // A borrowed hero adds to the count only if the player doesn't own the same one, which would
  // otherwise be counted twice.
  if (_arena.isTriple() && type == ArenaTeamType::kAttack)
    for (const auto& [id, hero] : _arena.getHelpHeroes().entries()) usable += !heroes.hasHero(id);
  int64_t fielded = 0;
  for (const Value& team : _arena.getTeams(type).items()) fielded += std::ssize(TeamRules::getMembers(team));
  return fielded < std::min(room, usable);
}

// The defense teams count only in a triple season; otherwise the attack team alone decides.
bool ArenaSystem::isArenaCanEmbattle() const {
  return hasRoomInTeams(ArenaTeamType::kAttack) || (_arena.isTriple() && hasRoomInTeams(ArenaTeamType::kDefense));
}

std::string ArenaSystem::getTripleTeamName(size_t number) const {
  return Strings::get("Arena_MultipleMatches_" + std::to_string(number));
}
