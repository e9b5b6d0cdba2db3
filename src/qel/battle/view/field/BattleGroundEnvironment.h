#pragma once

#include <optional>
#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"

class Clip;
class Image;

// The place behind the fighters: the picture of a "Background" record, with its clip and its sound.
class BattleGroundEnvironment : public Object {
 public:
  // Scales the picture up until it covers the window.
  BattleGroundEnvironment(Image* picture, std::string_view backgroundId);
  ~BattleGroundEnvironment() override;

  // If `event` is the id of a "Background" record, the battle moves to that place. Otherwise the place's clip plays the
  // label of that name.
  void respondExternalEvent(std::string_view event);

 private:
  void show(const Value& background);

  Ref<Image> _picture;
  Ref<Clip> _clip;
  std::optional<int> _ambience;
};
