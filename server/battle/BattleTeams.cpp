/*
 * Turns a team of hero ids and places into battle data, with strengths taken from the player's
 * record and the lent heroes. `check` copies the sound places into a fresh team. `TeamBuild` then
 * works in two phases: its constructor enlists the heroes and only afterwards hands out effects,
 * and its `build` makes the fighters with those effects in force. `buildFromBattleData` reads a
 * team back out of battle data and sends it through both. Where a lent hero and an own one share
 * an id, the lent one is taken.
 */
#include "server/battle/BattleTeams.h"

#include <set>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/HeroTeam.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Grants.h"
#include "qel/rules/strength/HeroFighter.h"
#include "qel/rules/teamGrowth/HeritageRules.h"
#include "server/battle/BattleBuffs.h"
#include "server/core/Call.h"

namespace {

Value findHeroToField(const Record& player, const Value& lent, std::string_view heroId) {
  return lent.has(heroId) ? lent[heroId] : player["develop"]["heroes"][heroId];
}

// A hero without a share counts as unhurt: with {"H001": 0.4}, H001 gets 0.4 and H002 gets 1, and
// so does everyone if no health is given at all.
double healthShareOf(const BattleTeams::Changes& changes, std::string_view heroId) {
  return (changes.health.isMap() ? changes.health[heroId] : changes.health).asNumber(1);
}

// One instance must go over all the waves and seats of a team, since `_fielded` carries the heroes
// seen so far from one `checkPlaces` to the next.
class TeamCheck {
 public:
  TeamCheck(const Record& player, const Value& lent) : _player(player), _lent(lent) {}

  Value checkPlaces(const Value& places, int64_t lastPlace) {
    Value sound = Value::map();
    for (const auto& [place, hero] : places.entries()) {
      const int64_t number = Value(place).asInt();
      const std::string_view id = hero.text();
      // Turning the number back into text refuses a key such as "04", which would otherwise be a
      // second way to write place 4.
      require(number >= 1 && number <= lastPlace && std::to_string(number) == place);
      require(findHeroToField(_player, _lent, id) && DataReader::getRecordById("HeroBattle", id));
      require(_fielded.emplace(id).second);
      sound.set(place, id);
    }
    return sound;
  }
  static void require(bool isSound) { Parameters::require(isSound, GS_WRONG_TEAM); }

 private:
  const Record& _player;
  const Value& _lent;
  std::set<std::string> _fielded;
};

// Keeps own and lent heroes in two `Strength` objects, so that lent heroes don't mix with the
// player's own data. `_enlisted` points into both, so a `TeamBuild` must not be copied or moved.
class TeamBuild {
 public:
  TeamBuild(const Record& player, const Value& team, const BattleTeams::Changes& changes)
      : _player(player),
        _changes(changes),
        _own(player.getData()),
        _lent(Value::map({{"develop", Value::map({{"heroes", changes.lent}})}})) {
    std::vector<std::string> heroIds;
    for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
      enlist(member);
      if (changes.countsOwn) heroIds.push_back(member.heroId);
    }
    // The fighters are strengthened by their sects and by the player's heritage, but each one's `combat` is measured
    // without that.
    if (const auto buff = TeamRules::parseTeamActive(TeamRules::getSectTypes(team)))
      giveToFighters(buff->getConfig()["Skill"].text(), 1);
    for (const auto& [skillId, level] : HeritageRules::listTeamSkills(player["heritage"], heroIds))
      giveToFighters(skillId, level);
    for (Strength* strength : {&_own, &_lent})
      BattleBuffs::kGrant.runAll(player.getServer(), getEnv(), Grants(*strength, "Event"));
    if (!changes.effectId.empty()) giveEffect(changes.effectId);
    for (const Value& effectId : changes.effectIds.items()) giveEffect(effectId.text());
  }

  Value build() const {
    std::vector<FighterInTeam> fighters;
    int64_t combat = 0;
    for (const Enlisted& one : _enlisted) {
      Value fighter = makeHeroFighter(*one.strength, *one.hero, one.placement);
      change(fighter.set("combat", one.combat));
      // Wave 0 marks a substitute, whose place becomes 0; `buildFromBattleData` tells substitutes
      // by that.
      fighters.push_back({std::move(fighter), one.wave > 0 ? one.placement.position : 0, one.wave});
      combat += one.combat;
    }
    if (_changes.countsOwn && combat > 0) combat += _own.getPlayerCombat();
    Value data = assembleBattleData(_player.getId(), _player["nickname"].asText(), fighters, combat);
    data.set("avatar", _player["headImg"]);
    if (Value energy = _own.getEffectManager().getEnergyInfo(getEnv()); _changes.countsOwn && !energy.empty())
      data.set("energyInfo", energy);
    return data;
  }

 private:
  struct Enlisted {
    const Strength* strength;
    const HeroStrength* hero;
    Placement placement;
    int wave;
    int64_t combat;
  };

  std::string_view getEnv() const { return _changes.environment.empty() ? GameEnvType::kNormal : _changes.environment; }

  void giveToFighters(std::string_view skillId, int level) {
    for (Strength* strength : {&_own, &_lent}) strength->addSkillEffects(skillId, level);
  }

  void giveEffect(std::string_view effectId) {
    for (Strength* strength : {&_own, &_lent}) Grants(*strength, "Battle").toPlayer().addEffect(effectId);
  }

  void enlist(const TeamRules::Member& member) {
    const Strength& strength = _lent.findHero(member.heroId) ? _lent : _own;
    const HeroStrength* hero = strength.findHero(member.heroId);
    // A hero who isn't found is left out without an error, as is one with no health left; refusing
    // unknown heroes is up to `check`.
    if (!hero || healthShareOf(_changes, member.heroId) <= 0) return;
    Placement placement{getEnv(), member.position, _changes.teamType};
    if (_changes.level > 0) {
      // Only the level of the standing is replaced, and this comes before `measure`, so that
      // `combat` already counts the fixed level.
      placement.standing = strength.getStanding(*hero, placement);
      placement.standing->level = _changes.level;
      placement.isNeat = true;
    }
    _enlisted.push_back({&strength, hero, placement, member.wave, strength.measure(*hero, placement).combat});
  }

  // Scales first and takes the health from the scaled maximum: with `hpMax` 1001, factor 1.5 and
  // share 0.5, `hpMax` becomes 1501 and `hp` 750. A share so small that it rounds down to 0 still
  // leaves 1, since heroes with a share of 0 were never enlisted.
  void change(Value& fighter) const {
    for (const char* field : {"hpMax", "atk", "def"})
      fighter.set(field, tolerantFloor(fighter[field].asNumber() * _changes.factor));
    const double health = fighter["hpMax"].asNumber() * std::min(1.0, healthShareOf(_changes, fighter["id"].text()));
    fighter.set("hp", std::max(1.0, tolerantFloor(health)));
    for (const Value& skill : _changes.extraSkills.items())
      fighter.edit("skills").edit("extra").add(Value::map({{"id", skill}, {"level", 1}}));
    BattleTeams::kFighter.runAll(_player, _changes, fighter);
  }

  const Record& _player;
  const BattleTeams::Changes& _changes;
  Strength _own, _lent;
  std::vector<Enlisted> _enlisted;
};

}  // namespace

Value BattleTeams::check(const Record& player, const Value& team, const Rules& rules) {
  const Value& matrix = DataReader::requireRecordById("BattleMatrix", rules.matrix);
  TeamCheck check(player, rules.lent);
  const TeamRecord wanted = TeamRecord::fromValue(team);
  check.require(!wanted.waves.empty() && wanted.waves.size() <= rules.mostWaves);
  TeamRecord sound;
  for (const Value& wave : wanted.waves) {
    // A wave's size and its place numbers have separate limits: with `Martrix` 3 and `BattleField`
    // 6, up to three heroes may stand on any of the places 1 to 6.
    check.require(wave.isMap() && (rules.mayBeEmpty || !wave.empty()) &&
                  std::cmp_less_equal(wave.size(), matrix["Martrix"].asInt()));
    sound.waves.push_back(check.checkPlaces(wave, matrix["BattleField"].asInt()));
  }
  sound.seats = check.checkPlaces(wanted.seats, matrix["Substitution"].asInt());
  return sound.toValue();
}

Value BattleTeams::lineUpStrongest(const Record& player, const std::string& matrixId) {
  const Value& matrix = DataReader::requireRecordById("BattleMatrix", matrixId);
  return TeamRules::lineUp(
      Strength(player.getData()).getHeroIdsByCombat(),
      {matrixId, matrix["BattleField"].asInt32(), matrix["Martrix"].asInt32(), matrix["Substitution"].asInt32()});
}

Value BattleTeams::getMainTeam(const Record& player) { return player["teamBook"][TeamType::kMain]; }

Value BattleTeams::getTeam(const Record& player, std::string_view teamType) {
  const Value team = player["teamBook"][teamType];
  return TeamRules::getMembers(team).empty() ? getMainTeam(player) : team;
}

Value BattleTeams::build(const Record& player, const Value& team, const Changes& changes) {
  return TeamBuild(player, team, changes).build();
}

Value BattleTeams::buildFromBattleData(GameServer& server, const std::string& rid, const Value& battleData) {
  const Ref<Record> player = server.findPlayer(rid);
  Parameters::require(!player.empty(), GS_NOT_ALLOWED);
  Value places = Value::map(), seats = Value::map();
  for (const auto& [fighter, place, wave] : listFighters(battleData)) {
    if (wave > 1) continue;
    if (place == 0) {
      // Battle data gives each substitute place 0, so the seats are numbered in the order of the
      // list: the first gets "1", the next "2".
      seats.set(std::to_string(seats.size() + 1), fighter["id"]);
      continue;
    }
    // Must come before `set`, which would put the second fighter over the first, and the team
    // would reach `check` one hero short.
    TeamCheck::require(!places.has(std::to_string(place)));
    places.set(std::to_string(place), fighter["id"]);
  }
  const Value team = TeamRecord{{places}, seats}.toValue();
  return build(*player, check(*player, team, {.matrix = "Matrix_9"}));
}
