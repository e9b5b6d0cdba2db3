/*
 * Keeps the play money without any weekly job. The record holds an amount and the Monday up to
 * which pocket money is included, and Purse::getCents adds the weeks since then. Purse::pay stores
 * what is left along with the current Monday, so no week counts twice.
 */
#include "database/DataReader.h"
#include "qel/rules/PaymentRules.h"
#include "qel/rules/ResetUtils.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/features/trade/recharge/Purse.h"
#include "server/player/Shares.h"

namespace {

constexpr int64_t kDay = 86400;

// Goes back to the start of the week. If `getWeek` gives 3, that is two days back, and if it gives
// 1, the day itself.
int64_t getMondayBefore(int64_t time) {
  const int64_t day = ResetUtils::toPlayerDay(time);
  return ResetUtils::getDayZeroTime(day) - (ResetUtils::getWeek(day) - 1) * kDay;
}

// Sets no `monday`, so the weeks since the player's creation are added on top.
void fillVeteransPurse(Record& veteran) { veteran.set("purse.cents", DataReader::getConfigValue("Purse_Veteran")); }

}  // namespace

int64_t Purse::getCents(const Record& player) {
  const Value kept = player["purse"];
  // A new player begins with one week's pocket money.
  const int64_t since =
      kept.has("monday") ? kept["monday"].asInt() : getMondayBefore(player["createTime"].asInt() / 1000) - 7 * kDay;
  // For a player created this week, `since` is last Monday, which makes one week.
  const int64_t weeks = (getMondayBefore(player.getServer().now()) - since) / (7 * kDay);
  return kept["cents"].asInt() + weeks * DataReader::getConfigValue("Purse_PocketMoney").asInt();
}

void Purse::pay(Record& player, std::string_view payId) {
  const int64_t left = getCents(player) - PaymentRules::getCents(DataReader::requireRecordById("Pay", payId));
  Parameters::require(left >= 0, GS_TOO_LITTLE);
  player.set("purse", Value::map({{"cents", left}, {"monday", getMondayBefore(player.getServer().now())}}));
}

extern const Operations kPurseOperations =
    Operations().on(Shares::kVeteran, "purse", Shares::kGrowth, fillVeteransPurse);
