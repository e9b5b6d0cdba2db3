#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

// How the screens show heritage flags, and what the levels of a slot's bonuses need.
namespace HeritageConfig {

// Returns {`name`: the key of a text, `icon`}.
inline const Value& getHeritageFlagIcon(std::string_view flag) {
  return ConfigReader::getRecordById("HeritageFlag", flag);
}
inline std::string getFlagName(std::string_view flag) { return Strings::get(getHeritageFlagIcon(flag)["name"].text()); }

// Returns what a slot's hero must have for a level of a bonus, which counts from 1: {`star`, `heroLevel`}.
inline const Value& getCondFactors(int level) { return ConfigReader::getConfigValue("Heritage_BonusSteps")[level - 1]; }

}  // namespace HeritageConfig
