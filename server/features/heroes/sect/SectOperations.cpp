// The player's "sect": {`catalog` {`level`, `lock`, `cdEnd`}, `arts`: id to {`level`, `quality`}, `taken`: the progress
// boxes}.

#include "database/DataReader.h"
#include "qel/rules/teamGrowth/SectRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/Call.h"
#include "server/core/Store.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Mail.h"

namespace {

constexpr int kNotTheNextStep = 51224, kNotResting = 51225;
constexpr std::string_view kMannerId = "Manner";

// Charges the price of the next step of the catalog or an art. Refuses the request if the next step is of another kind,
// or if the player can't take it yet.
SectStep paySectStep(Call& call, std::string_view id, SectStep::Kind kind) {
  const SectStep step = SectRules::planStep(call.player["sect"], id, call.server.now());
  call.require(step.problem == SectProblem::kNone, static_cast<int>(step.problem));
  call.require(step.kind == kind, kNotTheNextStep);
  call.require(Conditions::areMet(call.player, step.condition), GS_NOT_OPEN);
  Payout::charge(call.player, step.costs);
  return step;
}

Value unlockCatalog(Call& call) {
  paySectStep(call, SectRules::kCatalogId, SectStep::kUnlock);
  call.player.set("sect.catalog.level", 1);
  call.player.set("sect.catalog.lock", SectLockType::kUnLock);
  return {};
}

Value raiseCatalog(Call& call) {
  paySectStep(call, SectRules::kCatalogId, SectStep::kLevel);
  const Value& config = SectRules::getCatalogConfig();
  const auto level = static_cast<int>(call.player.add("sect.catalog.level", 1));
  if (level < config["CatalogLevel"].asInt())
    call.player.set("sect.catalog.cdEnd",
                    call.server.now() + SectRules::getEntryAt(config["CatalogCD"], level).asInt());
  return {};
}

Value endCatalogRest(Call& call) {
  const Value catalog = call.player["sect"]["catalog"];
  call.require(catalog["cdEnd"].asInt() > call.server.now(), kNotResting);
  const Value& prices = SectRules::getCatalogConfig()["CatalogCDCost"];
  Inventory::take(call.player, "IR_Diamond", SectRules::getEntryAt(prices, catalog["level"].asInt32()).asInt());
  call.player.set("sect.catalog.cdEnd", 0);
  return {};
}

void raiseArt(Record& player, std::string_view artId) {
  if (player.add({"sect", "arts", artId, "level"}, 1) == 1) player.set({"sect", "arts", artId, "quality"}, 1);
}

template <SectType type, SectStep::Kind kind>
Value takeArtStep(Call& call) {
  const std::string_view artId = type == SectType::kManner ? kMannerId : call.record("SectArt", "id")["Id"].text();
  call.require(SectRules::getType(artId) == type);
  paySectStep(call, artId, kind);
  if (kind == SectStep::kQuality)
    call.player.add({"sect", "arts", artId, "quality"}, 1);
  else
    raiseArt(call.player, artId);
  return {};
}

// Returns the record of the player's last exam, a battle that some steps of the sect ask for. It names the battle's
// report until the player leaves the replay.
Ref<Record> findLastExam(Call& call) { return call.server.getStore().findOrMake("sectExam", call.player.getId()); }

Value leaveExam(Call& call) {
  const Ref<Record> exam = findLastExam(call);
  if (const std::string reportId = (*exam)["reportId"].asText(); !reportId.empty()) {
    BattleReports::drop(call.server, reportId);
    exam->erase("reportId");
  }
  return {};
}

Value sitExam(Call& call) {
  const SectStep step = paySectStep(call, kMannerId, SectStep::kExam);
  const Value team = BattleTeams::build(call.player, BattleTeams::getMainTeam(call.player));
  const FoughtBattle fought = Battles::fight(Battles::atPoint(step.examId, team, "SectExam"));
  if (fought.hasWon()) raiseArt(call.player, kMannerId);
  leaveExam(call);
  const std::string reportId =
      BattleReports::keep(call.server, {fought}, {.watchers = {call.player.getId()}, .keepDays = 1});
  findLastExam(call)->set("reportId", reportId);
  return BattleReports::watch(call.player, reportId).set("pass", fought.hasWon());
}

Value takeProgressBox(Call& call) {
  const Value& boxes = DataReader::getDataTable("SectProgress");
  const std::string index = std::to_string(call.integer("index", 1, std::ssize(boxes)));
  call.require(!call.player["sect"]["taken"].has(index), GS_TAKEN_ALREADY);
  call.require(SectRules::getProgress(call.player["sect"]) >= boxes[index]["Target"].asInt(), GS_NOT_DONE);
  call.player.set({"sect", "taken", index}, true);
  return Value::map({{"rewards", Payout::give(call.player, boxes[index]["Reward"])}});
}

int64_t weighSectCosts(const Value& costs) {
  const Value& worth = DataReader::getConfigValue("Sect_ItemWorth");
  int64_t sum = 0;
  for (const Value& cost : costs.items()) sum += cost["amount"].asInt() * worth[cost["id"].text()].asInt(1);
  return sum;
}

// Recommends the cheapest step whose conditions are met, even if the player can't pay for it yet. Exams are left out,
// since they have no price.
Value recommendSectStep(Call& call) {
  std::string cheapest;
  int64_t least = INT64_MAX;
  for (const std::string& id : SectRules::listIds()) {
    const SectStep step = SectRules::planStep(call.player["sect"], id, call.server.now());
    if (step.problem != SectProblem::kNone || step.kind == SectStep::kExam) continue;
    if (const int64_t worth = weighSectCosts(step.costs);
        worth < least && Conditions::areMet(call.player, step.condition)) {
      least = worth;
      cheapest = id;
    }
  }
  return Value::map({{"id", cheapest}});
}

void openSect(Record& player) {
  if (!player["sect"]["catalog"])
    player.set("sect.catalog", Value::map({{"level", 0}, {"lock", SectLockType::kCanUnLock}}));
  Mail::send(player.getServer(), player.getId(), {.configId = "FirstSect", .rewards = "Sect_First"});
}

}  // namespace

extern const Operations kSectOperations = Operations()
                                              .on(Players::kOpened, "Sect_System", openSect)
                                              .lockedBy("Sect_System")
                                              .on(11501, unlockCatalog)
                                              .on(11502, raiseCatalog)
                                              .on(11504, takeArtStep<SectType::kManner, SectStep::kLevel>)
                                              .on(11506, takeArtStep<SectType::kMind, SectStep::kUnlock>)
                                              .on(11507, takeArtStep<SectType::kPosture, SectStep::kUnlock>)
                                              .on(11508, takeArtStep<SectType::kPosture, SectStep::kLevel>)
                                              .on(11509, takeArtStep<SectType::kPosture, SectStep::kQuality>)
                                              .on(11510, takeProgressBox)
                                              .on(11511, recommendSectStep)
                                              .on(11512, sitExam)
                                              .on(11513, leaveExam)
                                              .on(11514, endCatalogRest);
