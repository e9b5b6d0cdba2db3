/*
 * Answers whether a player meets the conditions of a table entry by asking, for each key, the
 * function registered for it.
 */
#include "server/player/Conditions.h"

#include "database/DataReader.h"
#include "server/core/Call.h"

bool Conditions::areMet(const Record& player, const Value& conditions) {
  // Without conditions this is true, so a feature with none is open to everyone.
  return std::ranges::all_of(conditions.entries(), [&](const Value::Entry& condition) {
    const auto isMet = kKey.find(condition.key);
    return isMet && isMet(player, condition.value);
  });
}

bool Conditions::isUnlocked(const Record& player, std::string_view featureId) {
  return areMet(player, DataReader::requireRecordById("UnlockSystem", featureId)["Condition"]);
}

void Conditions::requireUnlocked(const Record& player, std::string_view featureId) {
  Parameters::require(isUnlocked(player, featureId), GS_NOT_OPEN);
}
