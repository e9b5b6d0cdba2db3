/*
 * Compares the player's level with the wanted one, and only if it is too low works out the missing
 * experience, shortened for display, for the tip.
 */
#include "qel/gameplay/campaign/stage/model/LevelLock.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/model/BasePlayer.h"
#include "qel/rules/PlayerExperience.h"
#include "qel/utils/ShortNumber.h"

StageLock lockUntilLevel(const BasePlayer& player, int level, std::string_view text) {
  if (player.getLevel() >= level) return {};
  const int64_t missing = PlayerExperience::getMissing(player.getLevel(), player.getExp(), level);
  return {false, Strings::get(text, {{"level", level}, {"missing", FormatNumberToKMB(missing)}})};
}
