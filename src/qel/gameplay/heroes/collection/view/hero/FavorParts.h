#pragma once

#include "engine/anim/Clip.h"
#include "qel/assets/style/LayoutFunctions.h"

// What the panels of a hero's page share.
namespace FavorParts {

inline constexpr std::string_view kFoodFolder = "asset/ui/collect/phase/";

// It stays on its last frame instead of starting over.
inline void stopAtEnd(Clip* clip) {
  clip->addEndCallback([clip] { clip->stop(); });
}

inline void showLastFrame(Clip* clip) { clip->stopAt(static_cast<float>(clip->getTotalFrames())); }

// On a larger screen a panel keeps to the middle, and its "bg" grows with the height. Gives how much larger it is.
inline Size fitPanel(Node* panel) {
  const Size extra = GameStyle::getViewSizeForOffset();
  panel->setPosition(panel->getPosition() + Vec2{extra.width / 2, extra.height / 2});
  GameStyle::resizeWidgetByDeltaHeight(panel->child("bg"), extra.height);
  return extra;
}

}  // namespace FavorParts
