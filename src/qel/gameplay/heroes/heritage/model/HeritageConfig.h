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

// Returns what a level of a bonus, counting from 1, asks of the slot's hero: {`star`, `heroLevel`}. Each bonus looks at
// one of the two only.
inline const Value& getCondFactors(int level) { return ConfigReader::getConfigValue("Heritage_BonusSteps")[level - 1]; }

}  // namespace HeritageConfig
