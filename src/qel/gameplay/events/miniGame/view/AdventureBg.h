#pragma once

#include <cmath>
#include <string>
#include <string_view>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/stage/Stage.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"

// A picture that scrolls to the left without end, drawn as two copies side by side. It starts paused.
class AdventureBg : public BaseWidget {
 public:
  explicit AdventureBg(Node* view, std::string picture = "asset/lang_scene/bg_adv_move.jpg")
      : BaseWidget(view), _picture(std::move(picture)) {}

  void initBackground() {
    if (_first) return;
    _first = GameEffects::addPicture(getView(), _picture, kStart, {0, 0});
    _second = GameEffects::addPicture(getView(), _picture, kStart, {0, 0});
    pause();
    _timer = getView()->schedule(whileAlive([this](float) { scroll(); }));
  }
  void changeBackgroundImg(std::string_view picture) {
    _first->setPicture(picture);
    _second->setPicture(picture);
  }

  void pause() { _isPaused = true; }
  void resume() { _isPaused = false; }
  void gameOver() { pause(); }

  // Moves both copies to the left. When one has reached the limit, the other is put behind it.
  static void scrollPair(Node& first, Node& second, float step, float limit) {
    for (Node* copy : {&first, &second}) copy->setPosition(copy->getPosition() - Vec2{step, 0});
    if (second.getPosition().x <= limit) first.setPosition(findPlaceBehind(second));
    if (first.getPosition().x <= limit) second.setPosition(findPlaceBehind(first));
  }
  // Returns the place behind that copy, in whole pixels. Otherwise a line would flicker between the two copies.
  static Vec2 findPlaceBehind(const Node& copy) {
    const float pixels = Stage::getPixelsPerPoint();
    return copy.getPosition() + Vec2{std::round(copy.getWidth() * pixels) / pixels, 0};
  }

 protected:
  static constexpr Vec2 kStart{-323, -280};

  void scroll() {
    constexpr float kStepPerFrame = 20;
    if (!_isPaused) scrollPair(*_first, *_second, kStepPerFrame, 0);
  }
  void onDispose() override {
    if (_first) getView()->unschedule(_timer);
    BaseWidget::onDispose();
  }

 private:
  std::string _picture;
  Ref<Image> _first, _second;
  int _timer = 0;
  bool _isPaused = true;
};
