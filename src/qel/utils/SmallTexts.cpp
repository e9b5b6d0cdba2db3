/*
 * Small helpers that put numbers into words, shorten event ids and choose between two sounds by a
 * field of the hero's record.
 */
#include "qel/utils/SmallTexts.h"

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/ActivityRules.h"
#include "qel/utils/qelAudio.h"

namespace GameStyle {
namespace {

std::string digitWord(int64_t digit) {
  return digit == 0 ? std::string() : Strings::get(StringFormat("SHOP_COST_OFF_TEXT{}", digit));
}

}  // namespace

std::string intNumToCnString(int64_t number) {
  if (number < 0 || number > 99) return {};
  if (number == 0) return Strings::get("Number_Zero");
  if (number < 10) return digitWord(number);
  // The word for the tens is left out below 20, and a final 0 adds none: 15 gives "ten five", 30
  // gives "three ten", 42 gives "four ten two".
  return (number < 20 ? std::string() : digitWord(number / 10)) + Strings::get("Number_Ten") + digitWord(number % 10);
}

std::string getRealActivityId(std::string_view activityId) { return ActivityRules::getRealId(activityId); }

void checkQueenMusic(std::string_view heroId, std::string_view soundId, std::string_view queenSoundId) {
  bool isQueen = ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "Queen").asInt() == 1;
  qelAudio::play(isQueen ? queenSoundId : soundId);
}

}  // namespace GameStyle
