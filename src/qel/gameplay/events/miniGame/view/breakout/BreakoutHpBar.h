#pragma once

#include <algorithm>

#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"

// The health bar over a runner's head. It is shown for a while after a hit. A pale bar behind it shows what was just
// lost.
class BreakoutHpBar : public Node {
 public:
  explicit BreakoutHpBar(int64_t maxHp) : _maxHp(static_cast<float>(maxHp)) {
    const Ref<Node> bars = Layouts::load("asset/ui/breakout/health");
    addChild(bars);
    _fill = bars->child<Bar>("hp");
    _trail = bars->child<Bar>("hp2");
    setVisible(false);
    setUpdating(true);
  }

  // A small piece of the bar stays until the last point of health is gone. The bar runs down for small losses, and
  // jumps for large ones.
  void setHp(int64_t hp) {
    _target = hp > 0 ? std::max(5.f, 100 * static_cast<float>(hp) / _maxHp) : 0;
    _percentPerFrame = (_fill->getPercent() - _target) / 2.4f;
    if (_percentPerFrame > 0 && _percentPerFrame <= 5) return;
    _fill->setPercent(_target);
    _trail->setPercent(_target);
  }
  // Shows the bar for at least that many seconds.
  void show(float seconds) {
    _secondsLeft = std::max(_secondsLeft, seconds);
    setVisible(true);
  }

 protected:
  void update(float seconds) override {
    const float fall = std::max(0.f, _percentPerFrame) * 24 * seconds;
    _fill->setPercent(std::max(_target, _fill->getPercent() - 1.5f * fall));
    _trail->setPercent(std::max(_target, _trail->getPercent() - fall));
    if ((_secondsLeft = std::max(0.f, _secondsLeft - seconds)) == 0) setVisible(false);
  }

 private:
  float _maxHp, _target = 100, _percentPerFrame = 0, _secondsLeft = 0;
  Bar *_fill, *_trail;
};
