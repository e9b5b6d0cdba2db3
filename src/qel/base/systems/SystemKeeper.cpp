/*
 * Decides which features are open by running the conditions in the table "UnlockSystem" through
 * tests that are registered under the conditions' keys. The same check finds newly opened
 * features: `cacheLevelAndStage` takes a baseline, `backupUnlockSystem` compares with the last
 * known set and files what is new by screen, and `getUnlockSystemsByType` hands it out. Without a
 * baseline `backupUnlockSystem` does nothing.
 */
#include "qel/base/systems/SystemKeeper.h"

#include <algorithm>

#include "foundation/Log.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/PointNumber.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr const char* kTable = "UnlockSystem";

}  // namespace

SystemKeeper::Unlock SystemKeeper::isUnlock(const Value& featureId, Options options) const {
  const Value& condition = ConfigReader::getDataByNameIdAndKey(kTable, featureId, "Condition");
  Unlock unlock{isConditionReached(condition), "", condition["LEVEL"].asInt(), describe(condition, options)};
  if (!unlock) unlock.tip = Strings::get("Unlock_Tip", {{"condition", unlock.lockTip}});
  return unlock;
}

bool SystemKeeper::canShow(const Value& featureId) const {
  return isConditionReached(ConfigReader::getDataByNameIdAndKey(kTable, featureId, "ShowCondition"));
}

bool SystemKeeper::isConditionReached(const Value& condition) const {
  for (const auto& [key, wanted] : condition.entries()) {
    auto test = _tests.find(key);
    if (test == _tests.end()) logError("nobody answers the condition \"{}\"; see SystemKeeper::registerCondition", key);
    if (test == _tests.end() || !test->second(wanted)) return false;
  }
  return true;
}

// A second test under the same key replaces the first.
void SystemKeeper::registerCondition(const std::string& key, ConditionTest isReached) {
  _tests[key] = std::move(isReached);
}

void SystemKeeper::registerNumber(const std::string& key, Callback<int64_t()> current) {
  _tests[key] = [current](const Value& wanted) { return current() >= wanted.asInt(); };
}

// Lists all conditions of the cell, also those already met. {"LEVEL": 10, "STAGE": "M02P01"} joins
// the text "Unlock_LEVEL" with the value 10 and "Unlock_STAGE" with the value "2-1".
std::string SystemKeeper::describe(const Value& condition, Options options) const {
  std::string text;
  for (const auto& [key, wanted] : condition.entries()) {
    bool isHidden = options.hidePointName && key == "STAGE";
    if (!text.empty()) text += ", ";
    text += Strings::get(isHidden ? "Unlock_STAGE_Hidden" : "Unlock_" + key,
                         {{"value", key == "STAGE" ? Value(getPointNumber(wanted.text())) : wanted}});
  }
  return text;
}

const Value& SystemKeeper::getUnlockSystemsConfig() const { return ConfigReader::getDataTable(kTable); }

// A missing LEVEL condition reads as 0, so level 0 returns the features that don't depend on the
// level.
std::vector<Value> SystemKeeper::getUnlockSystemsByLevel(int64_t level) const {
  std::vector<Value> records;
  for (const auto& [id, record] : getUnlockSystemsConfig().entries())
    if (record["Condition"]["LEVEL"].asInt() == level) records.push_back(record);
  return records;
}

// The first digit of a two-digit hero quality is the colour.
std::string SystemKeeper::getQualityUnlockStr(int64_t quality) const {
  return Strings::get("Quality_" + std::to_string(quality >= 10 ? quality / 10 : quality));
}

std::set<std::string> SystemKeeper::findUnlocked() const {
  std::set<std::string> unlocked;
  for (const auto& [id, record] : getUnlockSystemsConfig().entries())
    if (isConditionReached(record["Condition"])) unlocked.insert(id);
  return unlocked;
}

void SystemKeeper::cacheLevelAndStage() {
  _isWatching = true;
  _unlocked = findUnlocked();
  _news.clear();
}

void SystemKeeper::backupUnlockSystem() {
  if (!_isWatching) return;
  // `findUnlocked` runs before the exchange, so `before` gets the old set. A feature that closes
  // drops out of `_unlocked` and is news again when it reopens.
  std::set<std::string> before = std::exchange(_unlocked, findUnlocked());
  for (const std::string& id : _unlocked) {
    if (before.contains(id)) continue;
    const Value& record = ConfigReader::getRecordById(kTable, id);
    // With an AnimView of 0 the feature isn't announced, though it counts as known from now on.
    if (int64_t view = record["AnimView"].asInt()) _news[static_cast<UnlockAnimView>(view)].push_back(record);
  }
}

std::vector<Value> SystemKeeper::getUnlockSystemsByType(UnlockAnimView type) {
  // Taking the entry out of the map also makes `hasNewSystem` false for this screen until
  // something else opens.
  auto news = _news.extract(type);
  if (!news) return {};
  std::vector<Value>& systems = news.mapped();
  // The sort is stable: features with equal `UnlockOrder` stay in the order in which they were
  // found.
  std::stable_sort(systems.begin(), systems.end(),
                   [](const Value& a, const Value& b) { return a["UnlockOrder"].asInt() < b["UnlockOrder"].asInt(); });
  return std::move(systems);
}
