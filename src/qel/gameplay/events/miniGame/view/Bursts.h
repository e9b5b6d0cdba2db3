#pragma once

#include <algorithm>
#include <string>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "foundation/Format.h"

// Short animations of four pictures, such as "spark_1.svg" to "spark_4.svg". Their nodes are used again and again.
class Bursts : public Node {
 public:
  explicit Bursts(std::string_view firstPicture) : _stem(firstPicture.substr(0, firstPicture.rfind('_'))) {}

  void show(Vec2 position, Callback<void()> onEnd = {}) {
    const auto idle = std::ranges::find_if(getChildren(), [](const Ref<Node>& burst) { return !burst->isVisible(); });
    auto* burst = idle != getChildren().end() ? static_cast<Image*>(idle->get()) : addBurst();
    burst->setPosition(position);
    burst->setVisible(true);
    showPicture(*burst, 0);
    const Ref<Action> play = act::tween(0.3f, [this, burst](Node&, float done) { showPicture(*burst, done); });
    burst->runAction(act::sequence({play, act::hide(), act::call([onEnd] { onEnd(); })}));
  }

 private:
  Image* addBurst() {
    const auto burst = make<Image>();
    addChild(burst);
    return burst.get();
  }

  void showPicture(Image& burst, float done) const {
    burst.setPicture(StringFormat("{}_{}.svg", _stem, std::min(4, 1 + static_cast<int>(done * 4))));
  }

  std::string _stem;
};
