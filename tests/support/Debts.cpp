#include "tests/support/Debts.h"

#include "foundation/Format.h"
#include "server/core/Record.h"

namespace {

// Adds a line for each number below zero. All numbers are checked, so that new features are covered too. Only times and
// ranks may be -1, which means "none", and fields whose names end with "Change" may hold anything.
void collectDebts(const Value& tree, std::string& path, std::string& debts) {
  if (path.ends_with("Change")) return;
  if (tree.isNumber() && tree.asNumber() < (path.ends_with("Time") || path.ends_with("Rank") ? -1 : 0))
    debts += StringFormat("{} is {}\n", path.substr(1), tree.asText());
  const size_t length = path.size();
  for (const auto& [key, value] : tree.entries()) {
    collectDebts(value, path.append(".").append(key), debts);
    path.resize(length);
  }
  for (const Value& item : tree.items()) collectDebts(item, path, debts);
}

}  // namespace

std::string findDebts(const Record& player) {
  std::string path, debts;
  // The player's game may store anything in "customData".
  Value data = player.getData();
  data.erase("customData");
  collectDebts(data, path, debts);
  return debts;
}
