#include "qel/gameplay/heroes/artifact/view/page/SorvanePointInfoMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/artifact/view/page/ArtifactRingWidget.h"
#include "qel/gameplay/heroes/artifact/view/tips/ArtifactPointWidget.h"

void SorvanePointInfoMediator::onTouchSlot(Node* slot, const BasisArtifactPoint* point, TouchEventType type) {
  if (type == TouchEventType::kBegan && point) onSkillInfoClicked(slot, *point);
  if (type == TouchEventType::kBegan && !point) ui::toast(*this, "Artifact_Sorvenu_Text17");
  if (_pointTip && point) Hint::showWhileHeld(*_pointTip->getView(), type);
}

// The tip stands on the side of the slot that faces the ring's middle.
void SorvanePointInfoMediator::onSkillInfoClicked(Node* slot, const BasisArtifactPoint& point) {
  const bool isNext = _ring->getSelectedPointId() != point.getId();
  _ring->select(point.getId());
  Node* main = child("main");
  if (!_pointTip) {
    const Ref<Node> node = ArtifactPointWidget::createWidgetNode();
    node->setVisible(false);
    main->addChild(node, 10);
    _pointTip = bindWidget<ArtifactPointWidget>(node.get());
  }
  if (isNext) _pointTip->setVisible(false);
  _pointTip->refreshView(point);
  Node* tip = _pointTip->getView();
  const float distance = (slot->getHeight() + tip->getHeight()) / 2 + 6;
  const Vec2 beside = slot->getPosition() + Vec2{0, slot->getPosition().y > 0 ? -distance : distance};
  tip->setPosition(GameStyle::keepInside(main->convertToNodeSpace(slot->getParent()->convertToWorldSpace(beside)),
                                         tip->getContentSize(), main->getContentSize()));
}

std::string SorvanePointInfoMediator::getRaiseCaption() const { return Strings::get("Artifact_Sorvenu_Text13"); }

void SorvanePointInfoMediator::showUpView() {
  if (_artifact->canUp()) return onUpArtifactClicked();
  if (_isChoosing) return;
  setChoosing(true);
  dispatch(PopupEvent("UpArtifactSorvaneTipView", _artifact->getId(),
                      whileAlive([this](const Value&) { setChoosing(false); }), 200));
}

void SorvanePointInfoMediator::setChoosing(bool isChoosing) {
  _isChoosing = isChoosing;
  child("main.up_panel.action")->setVisible(!isChoosing);
}

bool SorvanePointInfoMediator::isHaremOffered() const {
  const auto* special = dynamic_cast<const ArtifactSorvane*>(_artifact.get());
  return special && special->canIntoHarem();
}

void SorvanePointInfoMediator::onArtifactHarem() {
  const Value data = Value::map({{"closeBackView", "ArtifactListView"},
                                 {"lightHeroId", _artifact->getHero()},
                                 {"closeBackData", ArtifactParts::nameArtifact(_artifact->getId())}});
  _artifactSystem->requestArtifactActivateHarem(_artifact->getId(), whileAlive([this, data] {
                                                  dispatch(ViewEvent(EVT_SWITCH_VIEW, "ArtifactHaremView", {}, data));
                                                }));
}
