#include "database/DataReader.h"
#include "qel/rules/HeroTeam.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"

namespace {

// A player's strength is that of his main team.
void measureTeam(Record& player) {
  const Value &team = player["teamBook"]["1"], &heroes = player["develop"]["heroes"];
  std::vector<HeroInTeam> members;
  auto add = [&](const Value& places, bool isSubstitute) {
    for (const auto& [place, id] : places.entries()) {
      const Value& own = heroes[id.text()];
      if (own.isNothing() || DataReader::getRecordById("HeroBattle", id.text()).isNothing()) continue;
      members.push_back(
          {id.asText(), isSubstitute ? 0 : Value(place).asInt32(), own["level"].asInt32(1), own["star"].asInt32(1)});
    }
  };
  add(team["waves"][0], false);
  add(team["sub"], true);
  const Value combat = makePlayerBattleData({}, {}, members)["combat"];
  if (player["combat"].asInt() != combat.asInt()) player.set("combat", combat);
}

}  // namespace

extern const Operations kTeamOperations =
    Operations().onLogin([](Call& call, Value&) { measureTeam(call.player); }).onDone([](Call& call, int) {
      measureTeam(call.player);
    });
