#include "qel/rules/club/ClubRules.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/StringChecker.h"

namespace {

ClubPosition getLowestWith(ClubRight right) {
  switch (right) {
    case ClubRight::kRecruit: return ClubPosition::kElite;
    case ClubRight::kRun:
    case ClubRight::kManage: return ClubPosition::kDeputyProprieter;
    case ClubRight::kRepresent: break;
  }
  return ClubPosition::kProprieter;
}

// Returns the name without single blanks between words, which are allowed. Any other white space stays in it.
std::string joinWords(std::string_view name) {
  std::string joined;
  for (size_t i = 0; i < name.size(); ++i) {
    const bool isGap = name[i] == ' ' && i > 0 && i + 1 < name.size() && name[i - 1] != ' ' && name[i + 1] != ' ';
    if (!isGap) joined += name[i];
  }
  return joined;
}

}  // namespace

bool ClubRules::may(ClubPosition position, ClubRight right) {
  return position != ClubPosition::kNone && position <= getLowestWith(right);
}

bool ClubRules::mayManage(ClubPosition own, ClubPosition other) { return may(own, ClubRight::kManage) && other > own; }

bool ClubRules::mayGive(ClubPosition own, ClubPosition given) {
  return own == ClubPosition::kProprieter || mayManage(own, given);
}

bool ClubRules::hasUnfitLetter(std::string_view name) {
  return name.find('\\') != name.npos || StringChecker::checkName(joinWords(name)) == NameProblem::kHiddenLetter;
}

bool ClubRules::meetsLimits(const Value& threshold, int64_t level, int64_t combat) {
  return level >= threshold["level"].asInt() && combat >= threshold["combat"].asInt();
}

int64_t ClubRules::getNeededExp(const Value& point, int level) {
  return point["Exp"][std::clamp(level, 1, static_cast<int>(point["Exp"].size())) - 1].asInt();
}

int64_t ClubRules::getExpPerMinute(int playerLevel) {
  int64_t exp = 0;
  for (const Value& step : DataReader::getConfigValue("ClubTrain_ExpPerMinute").items())
    if (playerLevel >= step[0].asInt()) exp = step[1].asInt();
  return exp;
}
