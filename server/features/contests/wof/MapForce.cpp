/*
 * Works out where the player's teams are and what their heroes are doing, from the saved teams and
 * fighters under "playerForce" and the running tasks. A new line-up goes through arrange, which
 * checks each named team, writes it and then links the heroes to their teams. A team's state is
 * derived from its tasks and location on request, while renew saves the derived values into the
 * record. So renew has to run after tasks, locations, line-ups or techs have changed, or the saved
 * states are out of date.
 */
#include "server/features/contests/wof/MapForce.h"

#include <algorithm>
#include <map>

#include "database/DataReader.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFRules.h"
#include "server/core/Call.h"
#include "server/features/heroes/hero/Heroes.h"

Value MapForce::describeLead(const Record& player, const Value& wave) {
  // For an empty wave min_element returns the end, so `lead` may be read only behind the check of
  // wave.empty().
  const auto lead = std::ranges::min_element(wave.entries(), {}, &Value::Entry::key);
  const std::string heroId = wave.empty() ? "" : lead->value.asText();
  const Value hero = player["develop"]["heroes"][heroId];
  return Value::map({{"rid", player.getId()},
                     {"nickname", player["nickname"]},
                     {"heroId", heroId},
                     {"quality", hero["quality"]},
                     {"star", hero["star"]},
                     {"model", DataReader::getRecordById("HeroBase", heroId)["BattleModel"]}});
}

std::vector<std::string> MapForce::getHeroIds(int team) const {
  std::vector<std::string> ids;
  const Value wave = getWave(team);
  for (const auto& [position, heroId] : wave.entries()) ids.push_back(heroId.asText());
  return ids;
}

// Covers the trips to a target outside the player's land and the way back from them. Moves to a
// fort or home count only in isOnTheWay.
bool MapForce::isMarching(int team) const {
  using enum WOFScheduleTaskType;
  return _tasks.has(kExpedition, "teamIndex", team) || _tasks.has(kExplore, "teamIndex", team) ||
         _tasks.has(kExpeditionBack, "teamIndex", team);
}

bool MapForce::isOnTheWay(int team) const {
  using enum WOFScheduleTaskType;
  return isMarching(team) || _tasks.has(kMoving, "teamIndex", team) || _tasks.has(kDispatch, "teamIndex", team);
}

// The first match wins, so the order matters. A team that rests in a fort with an injured hero
// reports kInjury, not kMovement. kMovement stands both for a team on its way and for one that
// rests away from home; callers who need the difference ask isOnTheWay. kCuring can appear only at
// home.
WOFTeamState MapForce::getState(int team) const {
  if (isMarching(team)) return WOFTeamState::kMarch;
  if (_tasks.has(WOFScheduleTaskType::kInjury, "teamIndex", team)) return WOFTeamState::kInjury;
  if (isOnTheWay(team) || getLocation(team) != WOFAtlas::get().getHome()) return WOFTeamState::kMovement;
  return _tasks.has(WOFScheduleTaskType::kCure, "teamIndex", team) ? WOFTeamState::kCuring : WOFTeamState::kIdle;
}

// The hero's own tasks come before the team's state, and team 0 means that the hero is in no team.
// In a team with state kInjury, only heroes with a task of their own are shown as injured; the
// others fall through to kIdle.
WOFFighterState MapForce::getFighterState(const std::string& heroId, int team) const {
  if (hasTask(heroId, WOFScheduleTaskType::kCure)) return WOFFighterState::kCuring;
  if (hasTask(heroId, WOFScheduleTaskType::kInjury)) return WOFFighterState::kInjury;
  if (team == 0) return WOFFighterState::kIdle;
  const Value state = getTeam(team)["state"];
  if (state == WOFTeamState::kMarch) return WOFFighterState::kMarch;
  return state == WOFTeamState::kMovement ? WOFFighterState::kMovement : WOFFighterState::kIdle;
}

// With a setting of 2 and a bonus of 1, teams 1 to 3 are unlocked.
bool MapForce::isUnlocked(int team) const {
  return team <= WOFRules::getSetting("OpenTeams").asNumber() +
                     WOFRules::getTechBonus(_player["playerForce"]["techs"], "WOFTeams");
}

// A team that rests in a fort is refused too, as its location isn't the home.
void MapForce::requireAtHome(int team) const {
  Parameters::require(isUnlocked(team), WOFCode::kTeamLocked);
  Parameters::require(!isOnTheWay(team) && getLocation(team) == WOFAtlas::get().getHome(), WOFCode::kTeamAway);
}

// A team's location changes on arrival, not on departure. A team on its way here is therefore
// counted by its task alone, and a team that has marched out from this fort still holds its place.
int MapForce::countTeamsAt(WOFCell fort) const {
  auto count = static_cast<int>(_tasks.find(WOFScheduleTaskType::kMoving, "targetPos", fort.toValue()).size());
  for (int team = 1; team <= WOFRules::kTeamSlots; ++team) count += getLocation(team) == fort;
  return count;
}

double MapForce::getSpeed() const {
  return WOFRules::getSetting("Speed").asNumber() + WOFRules::getTechBonus(_player["playerForce"]["techs"], "WOFSpeed");
}

// Returns the team's heroes by position, without other data that came with the request. Refuses the call if the team
// isn't allowed.
Value MapForce::checkWave(const Value& team) const {
  const TeamRecord record = TeamRecord::fromValue(team);
  // A team on the map has exactly one wave and no substitutes.
  Parameters::require(record.waves.size() == 1 && record.seats.empty(), GS_WRONG_TEAM);
  const Value& given = record.waves[0];
  Value wave = Value::map();
  for (int position = 1; position <= WOFRules::kPositions; ++position)
    if (const Value& heroId = given[std::to_string(position)]) {
      Parameters::require(Heroes::owns(_player, heroId.text()), GS_WRONG_TEAM);
      wave.set(std::to_string(position), heroId);
    }
  // `wave` took over only valid positions that are filled, so a difference in size reveals any
  // other key. With "1", "2" and "x" given, 2 is compared with 3 and the call is refused.
  Parameters::require(wave.size() == given.size() && wave.size() <= WOFRules::kTeamSize, GS_WRONG_TEAM);
  return wave;
}

// Goes through all slots, not just the named ones, so that a hero can't be in two teams. To move a
// hero from team 2 to team 1, the request must name both: otherwise the saved wave of team 2 still
// has the hero, and emplace fails.
void MapForce::arrange(const Value& teams) {
  size_t named = 0;
  std::map<std::string, int> teamOfHero;
  for (int team = 1; team <= WOFRules::kTeamSlots; ++team) {
    if (const Value& given = teams[std::to_string(team)]) {
      ++named;
      replaceWave(team, checkWave(given));
    }
    for (const std::string& heroId : getHeroIds(team))
      Parameters::require(teamOfHero.emplace(heroId, team).second, WOFCode::kHeroInOtherTeam);
  }
  // An entry whose key isn't the number of a team slot was never counted, so it is refused here.
  Parameters::require(named == teams.size());
  // This has to wait until all teams are replaced. When a hero moves from team 2 to team 1,
  // replacing team 2 writes index 0 for the hero, which would wipe out an index written earlier.
  for (const auto& [heroId, team] : teamOfHero) {
    // A hero who joins a team for the first time has no fighter record yet and starts with full
    // hit points and stamina.
    if (!getFighter(heroId)) rest(heroId);
    setOfFighter(heroId, "teamIndex", team);
  }
}

void MapForce::replaceWave(int team, const Value& wave) {
  const Value before = getWave(team);
  if (wave == before) return;
  requireAtHome(team);
  for (const auto& [position, heroId] : before.entries()) {
    // Compares position by position, so a hero who merely changes places counts as leaving and
    // must be free of cure and injury. The index 0 written below is then corrected at the end of
    // arrange.
    if (wave[position] == heroId) continue;
    const std::string id = heroId.asText();
    Parameters::require(!hasTask(id, WOFScheduleTaskType::kCure) && !hasTask(id, WOFScheduleTaskType::kInjury),
                        WOFCode::kHeroBusy);
    setOfFighter(id, "teamIndex", 0);
  }
  setWave(team, wave);
}

// Fills the positions in the order of kPlaces: a count of 3 takes 2, 4 and 6. Heroes who are
// already in a team, this one included, are passed over. `count` must not exceed kTeamSize, or
// kPlaces is read past its end.
void MapForce::fillWithStrongest(int team, size_t count) {
  constexpr const char* kPlaces[WOFRules::kTeamSize] = {"2", "4", "6", "1"};
  Value wave = Value::map();
  for (const std::string& heroId : Strength(_player.getData()).getHeroIdsByCombat())
    if (wave.size() < count && !getFighter(heroId)["teamIndex"].isOn()) wave.set(kPlaces[wave.size()], heroId);
  arrange(Value::map({{std::to_string(team), TeamRecord{{wave}}.toValue()}}));
}

// Teams on the map have no substitutes.
void MapForce::setWave(int team, const Value& wave) {
  // Writes field by field, so that the team's other fields, such as "location", stay.
  const Value record = TeamRecord{{wave}, {}}.toValue();
  for (const auto& [field, value] : record.entries()) setOfTeam(team, field, value);
}

void MapForce::setOfTeam(int team, std::string_view field, const Value& value) {
  _player.update({"playerForce", "teams", std::to_string(team), field}, value);
}

void MapForce::setOfFighter(const std::string& heroId, std::string_view field, const Value& value) {
  _player.update({"playerForce", "fighters", heroId, field}, value);
}

void MapForce::setLocation(int team, WOFCell cell) { setOfTeam(team, "location", cell.toValue()); }

// A hero keeps at least 1 hit point, even after falling in battle. std::clamp needs hpMax to be at
// least 1, so the hero must have been through rest before.
void MapForce::setHp(const std::string& heroId, int64_t hp) {
  setOfFighter(heroId, "hp", std::clamp<int64_t>(hp, 1, getFighter(heroId)["hpMax"].asInt()));
}

void MapForce::spendStamina(int team, int64_t nowMs) {
  const int64_t stepMs = WOFRules::getSetting("StaminaTime").asInt() * 1000;
  for (const std::string& heroId : getHeroIds(team)) {
    const Value stamina = getFighter(heroId)["stamina"];
    const int held = WOFRules::getStamina(stamina, nowMs), left = held - WOFRules::getSetting("StaminaCost").asInt32();
    Parameters::require(left >= 0, WOFCode::kNoStamina);
    // Keeps the part of the recovery step that has already passed. With steps of 600 s and 1500 s
    // since the saved time, 300 s carry over, so the new time lies 300 s before now. At full
    // stamina no step is running, and the next one starts now.
    const int64_t begunMs =
        held == WOFRules::getSetting("Stamina").asInt() ? 0 : (nowMs - stamina["time"].asInt()) % stepMs;
    setOfFighter(heroId, "stamina", Value::map({{"count", left}, {"time", nowMs - begunMs}}));
  }
}

void MapForce::rest(const std::string& heroId) {
  for (const char* field : {"hp", "hpMax"}) setOfFighter(heroId, field, WOFRules::getSetting("Hp"));
  // Time 0 will do, because spendStamina takes no remainder from it while stamina is full.
  setOfFighter(heroId, "stamina", Value::map({{"count", WOFRules::getSetting("Stamina")}, {"time", 0}}));
}

void MapForce::callHome() {
  for (int team = 1; team <= WOFRules::kTeamSlots; ++team) {
    setLocation(team, WOFAtlas::get().getHome());
    if (!getWave(team)) setWave(team, Value::map());
  }
  const Value fighters = _player["playerForce"]["fighters"];
  for (const auto& [heroId, fighter] : fighters.entries()) rest(heroId);
}

// The teams must come first: getFighterState reads the saved "state" of the team and would
// otherwise pass on the old one.
void MapForce::renew() {
  for (int team = 1; team <= WOFRules::kTeamSlots; ++team) {
    setOfTeam(team, "unlock", isUnlocked(team));
    setOfTeam(team, "state", getState(team));
  }
  const double speed = getSpeed();
  const Value fighters = _player["playerForce"]["fighters"];
  for (const auto& [heroId, fighter] : fighters.entries()) {
    setOfFighter(heroId, "speed", speed);
    setOfFighter(heroId, "status", getFighterState(heroId, fighter["teamIndex"].asInt32()));
  }
}
