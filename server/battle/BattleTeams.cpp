#include "server/battle/BattleTeams.h"

#include <set>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/HeroTeam.h"
#include "server/core/Call.h"

namespace {

Value findHeroToField(const Record& player, const Value& lent, std::string_view heroId) {
  return lent.has(heroId) ? lent[heroId] : player["develop"]["heroes"][heroId];
}

double healthShareOf(const BattleTeams::Changes& changes, std::string_view heroId) {
  return (changes.health.isMap() ? changes.health[heroId] : changes.health).asNumber(1);
}

class TeamCheck {
 public:
  TeamCheck(const Record& player, const Value& lent) : _player(player), _lent(lent) {}

  Value checkPlaces(const Value& places, int64_t lastPlace) {
    Value sound = Value::map();
    for (const auto& [place, hero] : places.entries()) {
      const int64_t number = Value(place).asInt();
      const std::string_view id = hero.text();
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

class TeamBuild {
 public:
  TeamBuild(const Record& player, const BattleTeams::Changes& changes) : _player(player), _changes(changes) {}

  // The battle data of one wave and the substitutes.
  Value buildWave(const Value& places, const Value& seats) const {
    std::vector<HeroInTeam> heroes;
    for (const auto& [place, id] : places.entries()) add(heroes, id.asText(), Value(place).asInt());
    for (const auto& [seat, id] : seats.entries()) add(heroes, id.asText(), 0);
    Value data = makePlayerBattleData(_player.getId(), _player["nickname"].asText(), heroes);
    Value& formation = data.edit("waves").edit(0).edit("formation");
    for (size_t i = 0; i < formation.size(); ++i) change(formation.edit(i).edit("fighter"));
    for (size_t i = 0; i < data["substitutes"].size(); ++i) change(data.edit("substitutes").edit(i));
    return data;
  }

 private:
  void add(std::vector<HeroInTeam>& heroes, const std::string& id, int64_t place) const {
    const Value hero = findHeroToField(_player, _changes.lent, id);
    if (!hero || healthShareOf(_changes, id) <= 0 || !DataReader::getRecordById("HeroBattle", id)) return;
    const int64_t level = _changes.level > 0 ? _changes.level : hero["level"].asInt(1);
    heroes.push_back({id, static_cast<int>(place), static_cast<int>(level), static_cast<int>(hero["star"].asInt(1))});
  }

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
};

}  // namespace

Value BattleTeams::check(const Record& player, const Value& team, const Rules& rules) {
  const Value& matrix = DataReader::requireRecordById("BattleMatrix", rules.matrix);
  TeamCheck check(player, rules.lent);
  check.require(team["waves"].isList() && !team["waves"].empty() && team["waves"].size() <= rules.mostWaves);
  Value waves = Value::list();
  for (const Value& wave : team["waves"].items()) {
    check.require(wave.isMap() && !wave.empty() && std::cmp_less_equal(wave.size(), matrix["Martrix"].asInt()));
    waves.add(check.checkPlaces(wave, matrix["BattleField"].asInt()));
  }
  return Value::map({{"waves", waves}, {"sub", check.checkPlaces(team["sub"], matrix["Substitution"].asInt())}});
}

Value BattleTeams::getMainTeam(const Record& player) { return player["teamBook"]["1"]; }

Value BattleTeams::build(const Record& player, const Value& team, const Changes& changes) {
  const TeamBuild build(player, changes);
  Value data = build.buildWave(team["waves"][0], team["sub"]);
  for (size_t i = 1; i < team["waves"].size(); ++i) {
    const Value next = build.buildWave(team["waves"][i], {});
    data.edit("waves").add(next["waves"][0]);
    data.set("combat", data["combat"].asInt() + next["combat"].asInt());
  }
  return data;
}

Value BattleTeams::buildFromBattleData(GameServer& server, const std::string& rid, const Value& battleData) {
  const Ref<Record> player = server.findPlayer(rid);
  Parameters::require(!player.empty(), GS_NOT_ALLOWED);
  const Value& formation = battleData["waves"][0]["formation"];
  Value places = Value::map(), seats = Value::map();
  for (const Value& entry : formation.items()) places.set(entry["pos"].asText(), entry["fighter"]["id"]);
  for (const Value& fighter : battleData["substitutes"].items())
    seats.set(std::to_string(seats.size() + 1), fighter["id"]);
  TeamCheck::require(places.size() == formation.size());
  const Value team = Value::map({{"waves", Value::list({places})}, {"sub", seats}});
  return build(*player, check(*player, team, {.matrix = "Matrix_9"}));
}
