#include "qel/battle/view/field/Landing.h"

#include "engine/anim/Clip.h"
#include "qel/battle/view/BattleViewContext.h"

namespace {

constexpr int kLandingFrame = 9;

Ref<Clip> addOnce(Node* place, std::string_view name, int z) {
  Ref<Clip> clip = Clip::create(name, kBattleClips);
  clip->removeAtEnd();
  clip->setPosition(place->getWidth() / 2, 0);
  place->addChild(clip, z);
  return clip;
}

}  // namespace

void playLanding(Node* place, Node* figure) {
  figure->setVisible(false);
  addOnce(place, "renwuxiaceng01_tibudengchang", -1);
  addOnce(place, "tibudengchang01_tibudengchang", 3)->addFrameCallback(kLandingFrame, [weak = WeakRef<Node>(figure)] {
    if (weak) weak->setVisible(true);
  });
}
