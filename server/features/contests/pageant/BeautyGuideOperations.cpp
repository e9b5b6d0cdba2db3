/*
 * Keeps guide entries in the player's record, with a state for each stage task, and pays the
 * reward of one task at a time. Opening the feature and stage changes rebuild the entries from the
 * table and the stages passed; taking a reward runs the same rebuild with that task marked as
 * taken. The taken marks live in the entry itself, so the rebuild reads the old entry before it
 * writes the new one.
 */
#include "database/DataReader.h"
#include "qel/rules/PageantRules.h"
#include "qel/rules/ResultCode.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

bool hasPassedGuideStage(const Record& player, const Value& pointId) {
  return Conditions::areMet(player, Value::map({{"STAGE", pointId}}));
}

Value readGuideEntry(const Record& player, std::string_view heroId) {
  return player.get({"flowerStrategyInfo", "flowerStrategyInfos", heroId});
}

// Brings an entry up to date: {unlock, tasks}. The game replaces an entry as a whole, so all of it is written.
// `takenTask` is the task whose reward the player takes now, from 1, or 0.
void renewGuideEntry(Record& player, const Value& config, size_t takenTask = 0) {
  // Until its opening stage is passed an entry isn't written, even when a taken task is named.
  if (!hasPassedGuideStage(player, config["OpenStage"])) return;
  const Value before = readGuideEntry(player, config["Id"].text());
  Value tasks = Value::list();
  for (const Value& pointId : config["Stages"].items()) {
    const size_t index = tasks.size();
    // A taken mark is carried over from the old entry, while the other states are worked out anew.
    // If task 1 was taken and takenTask is 2, both come out as taken and task 3 depends on its
    // stage.
    if (index + 1 == takenTask || before["tasks"][index].asInt() == strategyStatus::alreadyGet)
      tasks.add(int{strategyStatus::alreadyGet});
    else
      tasks.add(int{hasPassedGuideStage(player, pointId) ? strategyStatus::canGet : strategyStatus::notReached});
  }
  player.update({"flowerStrategyInfo", "flowerStrategyInfos", config["Id"].text()},
                Value::map({{"unlock", true}, {"tasks", tasks}}));
}

void renewBeautyGuide(Record& player) {
  if (Townsfolk::isOne(player.getId()) || !Conditions::isUnlocked(player, "GuildFlower")) return;
  for (const auto& [id, config] : DataReader::getDataTable("FlowerStrategy").entries()) renewGuideEntry(player, config);
}

Value takeGuideReward(Call& call) {
  const Value& config = call.record("FlowerStrategy", "flowerId");
  const auto task = static_cast<size_t>(call.integer("taskId", 1, static_cast<int64_t>(config["Stages"].size())));
  call.require(hasPassedGuideStage(call.player, config["OpenStage"]), GS_NOT_OPEN);
  call.require(hasPassedGuideStage(call.player, config["Stages"][task - 1]), GS_NOT_DONE);
  // The stored status is read before the renewal below, which writes the mark that refuses a
  // second claim.
  const int64_t status = readGuideEntry(call.player, config["Id"].text())["tasks"][task - 1].asInt();
  call.require(status != strategyStatus::alreadyGet, GS_TAKEN_ALREADY);
  renewGuideEntry(call.player, config, task);
  return Payout::give(call.player, config["Rewards"][task - 1]);
}

void completeVeteransFirstEntry(Record& veteran) {
  const Value& config = DataReader::requireRecordById("FlowerStrategy", "H003");
  // Each pass marks one more task and keeps the marks of the passes before, so three stages take
  // three passes.
  for (size_t task = 1; task <= config["Stages"].size(); ++task) renewGuideEntry(veteran, config, task);
}

}  // namespace

extern const Operations kBeautyGuideOperations =
    Operations()
        .lockedBy("GuildFlower")
        .on(14701, takeGuideReward)
        .on(Players::kOpened, "GuildFlower", renewBeautyGuide)
        .on(Players::kChanged, "stages", renewBeautyGuide)
        .on(Shares::kVeteran, "beautyGuide", Shares::kEvents, completeVeteransFirstEntry);
