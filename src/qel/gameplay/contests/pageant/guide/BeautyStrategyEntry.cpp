/*
 * Joins a heroine's fixed config with the player's synced statuses and with marks kept on the
 * device. setOwner must run before the marks are used, as it builds their key.
 */
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyEntry.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "qel/base/config/ConfigReader.h"

void BeautyStrategyEntry::sync(const Value& data) {
  _isUnlock = data["unlock"].asFlag(_isUnlock);
  for (size_t task = 0; task < _statuses.size(); ++task) _statuses[task] = data["tasks"][task].asInt32(_statuses[task]);
}

std::string BeautyStrategyEntry::getName() const {
  return ConfigReader::getRecordById("HeroBase", getHeroId())["Name"].asText();
}

// `pointId` is a text such as "M03P04".
BeautyStrategyEntry::Stage BeautyStrategyEntry::readStage(const Value& pointId) {
  // For "M03P04", stoi reads "03" and stops at the P, then reads "04", giving 3 and 4, described
  // as "3-4". Text without those numbers makes stoi throw.
  const std::string id = pointId.asText();
  return {std::stoi(id.substr(1)), std::stoi(id.substr(id.find('P') + 1))};
}

int BeautyStrategyEntry::count(int status) const { return static_cast<int>(std::ranges::count(_statuses, status)); }

bool BeautyStrategyEntry::readFlag(const char* prefix) const {
  return UserDefaults::getText(prefix + _storageKey) == "1";
}

void BeautyStrategyEntry::writeFlag(const char* prefix, bool isSet) {
  UserDefaults::setText(prefix + _storageKey, isSet ? "1" : "");
}
