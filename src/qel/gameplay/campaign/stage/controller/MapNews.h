#pragma once

#include <string>

#include "qel/rules/stage/StageType.h"
#include "vosk/Injectable.h"

class CustomDataSystem;
class StageSystem;

// What the player has still to be shown of his maps: that one has opened, or that it is passed.
class MapNews : public Injectable {
 public:
  // It owes him the animation until that has played.
  bool hasNewMapAnim(StageType type, int mapIndex) const;
  bool hasAllPassAnim(StageType type, int mapIndex) const;
  void setNewMapAnim(StageType type, int mapIndex);
  void setAllPassAnim(StageType type, int mapIndex);

  // Nothing is owed for what a player had reached before anybody kept count.
  void checkMapAnimData();
  // From his first step on, what is owed outlasts a restart.
  void keepCount();

 private:
  bool isOwed(std::string_view key, StageType type, int mapIndex) const;
  void markShown(std::string_view key, StageType type, int mapIndex);

  Inject<CustomDataSystem> _customData{this};
  Inject<StageSystem> _stageSystem{this};
  Value _reachedAtLogin;
};
