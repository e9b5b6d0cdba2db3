/*
 * Reads a club's name, emblem and free texts from a call and refuses those that break the length,
 * letter, word or emblem rules.
 */
#include "server/features/clubs/club/ClubWords.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Utf8.h"
#include "qel/rules/StringChecker.h"
#include "qel/rules/club/ClubRules.h"

std::string ClubWords::readName(const Call& call) {
  const std::string name = call.text("name");
  // Counts characters rather than bytes, so a name in a script with multi-byte letters gets the
  // same limits.
  const auto length = static_cast<int64_t>(utf8Length(name));
  const bool fits = length >= DataReader::getConfigValue("Club_Name_Least").asInt() &&
                    length <= DataReader::getConfigValue("Club_Name_Limited").asInt();
  call.require(fits && !ClubRules::hasUnfitLetter(name), GS_CLUB_BAD_NAME);
  call.require(!StringChecker::hasForbiddenWords(name), GS_CLUB_BAD_WORDS);
  return name;
}

std::string ClubWords::readEmblem(const Call& call) {
  const std::string icon = call.text("icon");
  call.require(std::ranges::count(DataReader::getConfigValue("Club_Emblems").items(), Value(icon)) > 0);
  return icon;
}

std::string ClubWords::readText(const Call& call, std::string_view field, int64_t longest) {
  if (call[field] == "") return {};
  // The caller's `longest` limits the text as it is read, and what goes back is the checker's
  // text, not the player's raw one.
  const StringChecker::Checked checked = StringChecker::checkString(call.text(field, static_cast<size_t>(longest)));
  call.require(checked.result == StringCheckResult::Normal, GS_CLUB_BAD_WORDS);
  return checked.text;
}
