#include "qel/gameplay/contests/clubArena/view/ClubArenaHint.h"

#include "engine/anim/Clip.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/GuideHand.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"

void ClubArenaHint::showOnce(Node* button, Node* chest) {
  constexpr const char* kSeenKey = "ClubArenaViewQIPao1Tips";
  if (!button || !button->isShown() || !button->isRunning() || getView()->isVisible()) return;
  if (_customData->getValue(PrefixType::kGlobal, kSeenKey).isOn()) return;
  _customData->setValue(PrefixType::kGlobal, kSeenKey, true, true);
  setVisible(true);
  child("touch")->setContentSize(getView()->getParent()->getContentSize());
  child("touch")->addTouchEventListener(whileAlive([this](Node*, TouchEventType) { setVisible(false); }));
  pointAt(button);
  speakAbove(chest);
}

Vec2 ClubArenaHint::locate(const Node& node, Vec2 share) const {
  return getView()->convertToNodeSpace(
      node.convertToWorldSpace({node.getWidth() * share.x, node.getHeight() * share.y}));
}

void ClubArenaHint::pointAt(Node* button) {
  const Ref<Clip> tap = Clip::create("dianji_xinshouyindao"), hand = Clip::create(GuideHand::kClip);
  hand->setPosition(tap->getWidth() / 2, tap->getHeight() / 2);
  tap->addChild(hand);
  tap->setScale(0.7f);
  tap->setPosition(locate(*button, {0.5f, 0.5f}));
  getView()->addChild(tap);
}

void ClubArenaHint::speakAbove(Node* chest) {
  const Ref<Clip> bubble = Clip::create("dianjishifangjineneg3_xinshouyindao");
  bubble->addEndCallback([raw = bubble.get()] { raw->stop(); });
  bubble->setPosition(locate(*chest, {0.05f, 1.35f}));
  bubble->addChild(ui::copyOf(child("clone_words")));
  getView()->addChild(bubble);
}
