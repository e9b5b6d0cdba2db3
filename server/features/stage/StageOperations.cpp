#include "qel/rules/HeroTeam.h"
#include "qel/rules/Rewards.h"
#include "server/battle/Battles.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

constexpr const char* kStageMode = "stage";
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
  const Value battle = Battles::atPoint(point["Id"].asText(), makeTeam(call));
  return Value::map({{"battleData", Battles::begin(call.player, kStageMode, battle)}});
}

Value finish(Call& call) {
  const Value& point = call.record("StagePoint", "pointId");
  const std::string pointId = point["Id"].asText();
  const FoughtBattle fought = Battles::finish(call.player, kStageMode, call["summary"]);
  call.require(fought.battle["pointId"] == pointId);
  if (!fought.hasWon()) return Value::map({{"rewards", Value::list()}});
  Inventory::give(call.player, "IR_Exp", kExperience);
  call.player.set({"stages", pointId}, 1);
  Deeds::note(call.player, "stageWon", 1, pointId);
  const Value gold = Payout::one("IR_Gold", point["CombatValue"].asInt() / 2);
  const Value rewards = Rewards::merge(Value::list({gold, Drops::roll(call.player, {pointId, "NORMAL"})}));
  return Value::map({{"rewards", Payout::give(call.player, rewards)}});
}

bool hasPassed(const Record& player, const Value& pointId) { return player["stages"].has(pointId.text()); }

}  // namespace

extern const Operations kStageOperations =
    Operations().on(10201, enter).on(10202, finish).on(Conditions::kKey, "STAGE", hasPassed);
