#pragma once

#include <string>

#include "qel/rules/stage/StageType.h"
#include "vosk/Injectable.h"

class CustomDataSystem;
class StageSystem;

// Remembers which celebrations of a map the player has still to see: that it has opened, and that it is passed. The
// account keeps the last celebrated map of each stage, for both kinds.
class MapNews : public Injectable {
 public:
  // True if the player has still to see the celebration of the map: that it has opened (`hasNewMapAnim`), or that it is
  // passed (`hasAllPassAnim`).
  bool hasNewMapAnim(StageType type, int mapIndex) const;
  bool hasAllPassAnim(StageType type, int mapIndex) const;
  // Call them when the celebration has been played to its end.
  void setNewMapAnim(StageType type, int mapIndex);
  void setAllPassAnim(StageType type, int mapIndex);

  // Called after the login. Notes how many maps of each stage have opened, and how many are passed. If the account
  // keeps nothing yet, the celebrations of these count as seen.
  void checkMapAnimData();
  // Called whenever the player's stages change. Saves what the account doesn't keep yet, so that celebrations that are
  // due now aren't forgotten when the game is closed.
  void keepCount();

 private:
  bool isOwed(std::string_view key, StageType type, int mapIndex) const;
  void markShown(std::string_view key, StageType type, int mapIndex);

  Inject<CustomDataSystem> _customData{this};
  Inject<StageSystem> _stageSystem{this};
  Value _reachedAtLogin;
};
