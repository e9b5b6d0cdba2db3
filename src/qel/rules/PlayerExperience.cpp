#include "qel/rules/PlayerExperience.h"

#include "database/DataReader.h"

int64_t PlayerExperience::getNeeded(int64_t level) {
  if (!DataReader::getRecordById("PlayerLevel", level + 1)) return 0;
  return DataReader::getDataByNameIdAndKey("PlayerLevel", level, "Exp").asInt();
}

int64_t PlayerExperience::getMissing(int64_t level, int64_t exp, int64_t wantedLevel) {
  if (level >= wantedLevel) return 0;
  int64_t missing = -exp;
  for (; level < wantedLevel; ++level) missing += getNeeded(level);
  return missing;
}
