#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/anim/Clip.h"
#include "qel/assets/widgets/BaseWidget.h"

// What plays over the whole run: calls, the close-up, the red glow and the banner.
class BreakoutScreenEffect : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // `key` picks one of three colours.
  void showPortraitEffect(const std::string& portrait, std::optional<Vec2> anchor, std::string_view skillName,
                          int key = 1);
  void perilous(bool show, float speed = 1);
  // "ReadyGo", "Danger", "KO" or "AbortCombo", with its sounds; else nothing.
  static Ref<Clip> createMCEffect(std::string_view name);
  // Until that frame, or its end.
  void playMCEffect(const Ref<Clip>& clip, int endFrame = 0, Callback<void()> onComplete = {});
  void playShowTime();

 private:
  Vec2 getMiddle() const { return {getView()->getWidth() / 2, getView()->getHeight() / 2}; }

  Ref<Clip> _glow;
};
