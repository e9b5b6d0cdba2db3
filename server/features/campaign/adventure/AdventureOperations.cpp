// The adventure without its battles: its box, the two ways to get more at once, and its leaderboard.
#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/RankType.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/stage/AdventureRules.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Operations.h"
#include "server/features/campaign/adventure/Adventure.h"
#include "server/features/campaign/adventure/AdventureBox.h"
#include "server/features/social/rank/SchoolGoals.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int kNoOutputYet = 50705, kBoxNotReady = 50706;

Value lookAtBox(Call& call) {
  AdventureBox::renew(call.player);
  return {};
}

// Opens the box. Before it is ready, that costs diamonds. If it has become ready since the player agreed to pay, it
// costs nothing.
Value openAdventureBox(Call& call) {
  call.require(AdventureBox::isFilling(call.player), kNoOutputYet);
  if (const int64_t missing = AdventureRules::getSecondsToOpen() - AdventureBox::getFilledSeconds(call.player);
      missing > 0) {
    call.require(call["pay"].isOn(), kBoxNotReady);
    Inventory::take(call.player, "IR_Diamond", DataReader::getConfigValue("Adventure_BoxPrice").asInt());
    AdventureBox::hasten(call.player, missing);
  }
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, AdventureBox::empty(call.player))}});
}

Value buyFastReward(Call& call) {
  call.require(AdventureBox::isFilling(call.player), kNoOutputYet);
  Count(call.player, "AdventureFastReward").buy();
  const int64_t seconds = AdventureRules::kHour * DataReader::getConfigValue("Adventure_FastRewardHours").asInt();
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, AdventureBox::listOutput(call.player, seconds))}});
}

Value drawFromBox(const Value& boxId) {
  return Payout::listOf(
      Lots::pick(DataReader::requireRecordById("StageAdventureBox", boxId.asText())["Reward"].items()));
}

// Gives the player what lies in the boxes of the current point, and a gift from the friends. The game shows both from
// `adBoxReward` and `canNotBoxReward`.
Value callFriends(Call& call) {
  Count(call.player, "AdventureCallFriends").buy();
  const Value boxes = Payout::listOf(Campaign::recordOf(Adventure::getCurrentPoint(call.player))["ShowBox"]);
  Value deadBoxIds = Value::list(), lists = Value::list();
  for (const Value& box : boxes.items())
    for (int64_t i = 0; i < box["amount"].asInt(); ++i) {
      deadBoxIds.add(box["code"]);
      lists.add(drawFromBox(box["code"]));
    }
  const Value gift = Payout::listOf(DataReader::getConfigValue("Adventure_CallFriendGift"));
  call.player.set("saStages.adBoxReward", lists);
  call.player.set("saStages.canNotBoxReward", gift);
  const Value rewards = Payout::giveOrRefuse(call.player, Rewards::merge(lists.add(gift)));
  return Value::map({{"rewards", rewards}, {"deadBoxIds", deadBoxIds}});
}

void rankAdventurer(Record& player) {
  const int stars = Campaign::getStars(player, StageType::kAdventure);
  if (stars == 0) return;
  Board(player.getServer(), RankType::kAdventureStars).set(player.getId(), {stars});
  SchoolGoals::noteScore(player.getServer(), RankType::kAdventureStars, player.getId(), stars);
}

// Townsfolk lack 1 to 12 of the bosses that their level allows, so none has come to the road's end. Those who would
// have beaten none stay off the board.
void fillAdventureBoard(Board& board) {
  constexpr int kMostBossesBehind = 12;
  if (!board.needsFilling()) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    int64_t stars = -Townsfolk::getRandom(townsman.rid, "adventure").random(kMostBossesBehind);
    for (const Campaign::PointPlace& point : StageRules::getPoints(StageType::kAdventure))
      if (const Value& record = Campaign::recordOf(point); record["UnlockCondition"]["level"].asInt() <= townsman.level)
        stars += std::ssize(record["Boss"]);
    if (stars > 0) board.set(townsman.rid, {stars});
  }
}

void sendVeteranOnTheRoad(Record& veteran) {
  constexpr int64_t kHoursAway = 3;
  Campaign::passUpTo(veteran, "AM01P05");
  Campaign::passUpTo(veteran, "AM01P06", 1);
  veteran.set({"teamBook", TeamType::kAdventure}, BattleTeams::getTeam(veteran, TeamType::kAdventure));
  AdventureBox::hasten(veteran, kHoursAway * AdventureRules::kHour);
}

}  // namespace

extern const Operations kAdventureOperations =
    Operations()
        .on(Players::kChanged, "saStages", rankAdventurer)
        .on(Board::kFill, RankType::kAdventureStars, fillAdventureBoard)
        .on(Shares::kVeteran, "adventure", Shares::kModes, sendVeteranOnTheRoad)
        .lockedBy("Adventure_Stage")
        .on(10416, lookAtBox)
        .on(10417, lookAtBox)
        .on(10418, openAdventureBox)
        .on(10419, buyFastReward)
        .on(10420, callFriends);
