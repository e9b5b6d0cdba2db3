#pragma once

#include "engine/anim/Clip.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/view/FitView.h"

// What the panels of a hero's page share.
namespace FavorParts {

inline constexpr std::string_view kFoodFolder = "asset/ui/collect/phase/";

// Lets the clip stay on its last frame instead of starting over.
inline void stopAtEnd(Clip* clip) {
  clip->addEndCallback([clip] { clip->stop(); });
}

inline void showLastFrame(Clip* clip) { clip->stopAt(static_cast<float>(clip->getTotalFrames())); }

// Keeps the panel in the middle of a larger screen, and lets its "bg" and "list" grow with the height.
inline void fitPanel(Node* panel) {
  moveWithWindow(*panel, {0.5f, 0.5f});
  for (const char* name : {"bg", "list"})
    if (Node* part = panel->child(name))
      growWithWindow(*part, [part](Size more) { GameStyle::resizeWidgetByDeltaHeight(part, more.height); });
}

}  // namespace FavorParts
