#pragma once

#include <optional>
#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"

class Clip;
class Image;

// The place behind the fighters: the picture of a "Background" record, its clip in front of it, and its sound.
class BattleGroundEnvironment : public Object {
 public:
  // The picture grows until it covers the window.
  BattleGroundEnvironment(Image* picture, std::string_view backgroundId);
  ~BattleGroundEnvironment() override;

  // A "Background" id moves the battle there; any other name plays that label of the place's clip.
  void respondExternalEvent(std::string_view event);

 private:
  void show(const Value& background);

  Ref<Image> _picture;
  Ref<Clip> _clip;
  std::optional<int> _ambience;
};
