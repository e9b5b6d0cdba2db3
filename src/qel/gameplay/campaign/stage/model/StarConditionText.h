#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

// Returns the condition of a star in words.
inline std::string describeStarCondition(Value condition) {
  if (condition["type"] == "Death" && condition["value"] == 0) return Strings::get("StarConditionDesc_Deathnothing");
  if (condition.has("name")) condition.set("name", Strings::get(condition["name"].text()));
  return Strings::get(ConfigReader::getConfigValue("Stage_StarConditionDesc")[condition["type"].text()].text(),
                      condition);
}
