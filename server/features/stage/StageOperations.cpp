#include "foundation/Random.h"
#include "qel/rules/HeroTeam.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Inventory.h"

namespace {

constexpr int kSideAWins = 1;
constexpr int64_t kExperience = 20;
constexpr const char* kFirstPoint = "M01P01";

// Until the player picks a team: the heroes that everybody begins with.
Value makeTeam(Call& call) {
  const int level = call.player["level"].asInt32(1);
  auto hero = [level](const char* id, int place) { return HeroInTeam{id, place, level, 1}; };
  // The first battle is explained with two.
  if (!call.player["stages"].has(kFirstPoint))
    return makePlayerBattleData(call.player.getId(), call.player["nickname"].asText(),
                                {hero("H001", 4), hero("H003", 5)});
  return makePlayerBattleData(call.player.getId(), call.player["nickname"].asText(),
                              {hero("H001", 4), hero("H003", 5), hero("H006", 1), hero("H007", 0), hero("H008", 0)});
}

Value enter(Call& call) {
  const Value& point = call.record("StagePoint", "pointId");
  call.require(!point["StageArmy"].empty());
  Random& random = Random::shared();
  constexpr int64_t kMostSeed = 1'000'000'000;
  call.player.set("stageBattle", point["Id"]);
  return Value::map({{"battleData", Value::map({{"playerData", makeTeam(call)},
                                                {"logicSeed", random.random(kMostSeed)},
                                                {"dataSeed", random.random(kMostSeed)}})}});
}

// A battle counts once, and only at the point that was entered.
Value finish(Call& call) {
  const Value& point = call.record("StagePoint", "pointId");
  call.require(call.player["stageBattle"] == point["Id"]);
  call.player.erase("stageBattle");
  if (call.integer("result", 0, 2) != kSideAWins) return Value::map({{"rewards", Value::list()}});
  Inventory::give(call.player, "IR_Exp", kExperience, call.server.now());
  call.player.set({"stages", point["Id"].text()}, 1);
  const Value rewards = Value::list({Value::map({{"code", "IR_Gold"}, {"amount", point["CombatValue"].asInt() / 2}}),
                                     Value::map({{"code", "IM_ExpDrug1"}, {"amount", 1}})});
  return Value::map({{"rewards", Inventory::give(call.player, rewards, call.server.now())}});
}

}  // namespace

extern const Operations kStageOperations = Operations().on(10201, enter).on(10202, finish);
