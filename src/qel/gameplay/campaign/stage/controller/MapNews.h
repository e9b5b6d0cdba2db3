#pragma once

#include <string>

#include "qel/rules/stage/StageType.h"
#include "vosk/Injectable.h"

class CustomDataSystem;
class StageSystem;

// Remembers which celebrations of a map the player has still to see: that it has opened, and that it is passed.
class MapNews : public Injectable {
 public:
  // True if the animation has still to be played for the map.
  bool hasNewMapAnim(StageType type, int mapIndex) const;
  bool hasAllPassAnim(StageType type, int mapIndex) const;
  // Called when the animation has been played to its end.
  void setNewMapAnim(StageType type, int mapIndex);
  void setAllPassAnim(StageType type, int mapIndex);

  // Called after the login. Without stored counts, no animation is played for the maps that the player has reached by
  // now.
  void checkMapAnimData();
  // Called whenever the player's stages change. Stores the missing counts, so that the game still knows after a restart
  // which animations have to be played.
  void keepCount();

 private:
  bool isOwed(std::string_view key, StageType type, int mapIndex) const;
  void markShown(std::string_view key, StageType type, int mapIndex);

  Inject<CustomDataSystem> _customData{this};
  Inject<StageSystem> _stageSystem{this};
  Value _reachedAtLogin;
};
