#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/anim/Clip.h"
#include "qel/assets/widgets/BaseWidget.h"

// What is shown over the whole run: calls such as "KO", the hero's close-up, the red glow and the banner.
class BreakoutScreenEffect : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Shows the hero's close-up with the skill's name. `key` picks one of three colours, from 1 to 3.
  void showPortraitEffect(const std::string& portrait, std::optional<Vec2> anchor, std::string_view skillName,
                          int key = 1);
  void perilous(bool show, float speed = 1);
  // Returns the clip "ReadyGo", "Danger", "KO" or "AbortCombo", with its sounds; null for any other name.
  static Ref<Clip> createMCEffect(std::string_view name);
  // Plays the clip until `endFrame`; with 0, to its end.
  void playMCEffect(const Ref<Clip>& clip, int endFrame = 0, Callback<void()> onComplete = {});
  void playShowTime();

 private:
  Vec2 getMiddle() const { return {getView()->getWidth() / 2, getView()->getHeight() / 2}; }

  Ref<Clip> _glow;
};
