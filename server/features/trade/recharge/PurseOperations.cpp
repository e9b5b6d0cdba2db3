#include "database/DataReader.h"
#include "qel/rules/PaymentRules.h"
#include "qel/rules/ResetUtils.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/features/trade/recharge/Purse.h"
#include "server/player/Shares.h"

namespace {

constexpr int64_t kDay = 86400;

int64_t getLastMonday(const Record& player) {
  const int64_t today = ResetUtils::toPlayerDay(player.getServer().now());
  return ResetUtils::getDayZeroTime(today) - (ResetUtils::getWeek(today) - 1) * kDay;
}

void fillVeteransPurse(Record& veteran) { veteran.set("purse.cents", DataReader::getConfigValue("Purse_Veteran")); }

}  // namespace

int64_t Purse::getCents(const Record& player) {
  const Value kept = player["purse"];
  const int64_t weeks = kept.has("monday") ? (getLastMonday(player) - kept["monday"].asInt()) / (7 * kDay) : 1;
  return kept["cents"].asInt() + weeks * DataReader::getConfigValue("Purse_PocketMoney").asInt();
}

void Purse::pay(Record& player, std::string_view payId) {
  const int64_t left = getCents(player) - PaymentRules::getCents(DataReader::requireRecordById("Pay", payId));
  Parameters::require(left >= 0, GS_TOO_LITTLE);
  player.set("purse", Value::map({{"cents", left}, {"monday", getLastMonday(player)}}));
}

extern const Operations kPurseOperations =
    Operations().on(Shares::kVeteran, "purse", Shares::kGrowth, fillVeteransPurse);
