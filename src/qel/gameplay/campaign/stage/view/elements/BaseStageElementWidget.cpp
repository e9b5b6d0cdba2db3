#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "qel/rules/stage/StageRules.h"
#include "qel/utils/qelAudio.h"

namespace {

// The chest's clips in the order of `StageBoxState`: the node's name and the clip's.
constexpr std::pair<const char*, const char*> kChestClips[] = {
    {"closed", "chenga_xinbaoxiang"}, {"ready", "chengb_xinbaoxiang"}, {"opened", "chengc_xinbaoxiang"}};
constexpr float kChestScale = 0.3f;
constexpr float kLeastDrag = 5;
constexpr float kBubbleWidth = 230;

void fitBubble(Node& bubble) {
  auto* talk = bubble.child<Text>("qipao.talk");
  if (talk->getWidth() <= kBubbleWidth) return;
  const float lineHeight = talk->getHeight();
  talk->setTextArea({kBubbleWidth, 0});
  const float growth = static_cast<float>(std::max(0, talk->getLineCount() - 2)) * lineHeight;
  Node* image = bubble.child("qipao.qipao_img");
  image->setContentSize({image->getWidth(), image->getHeight() + growth});
  talk->setPosition(talk->getPosition() + Vec2{0, growth / 2});
}

}  // namespace

Ref<Node> BaseStageElementWidget::createWidgetNode() { return Layouts::load("asset/ui/Element_Box"); }

void BaseStageElementWidget::setupView(const StagePointBox& pointBox) { _pointBox = &pointBox; }

const std::string& BaseStageElementWidget::getMapId() const { return getPoint().getOwner()->getId(); }

void BaseStageElementWidget::takeTouches(Node* panel) {
  panel->setTouchEnabled(true);
  panel->addTouchEventListener(bind(&BaseStageElementWidget::onClickBox));
}

void BaseStageElementWidget::onClickBox(Node* sender, TouchEventType type) {
  if (type == TouchEventType::kMoved) {
    _touchMoveDistance = sender->getTouchMovePosition().x - sender->getTouchBeganPosition().x;
    return;
  }
  if (type == TouchEventType::kEnded) {
    qelAudio::play(getClickSound());
    if (takesEveryRelease() || !wasDragged()) onTap(sender);
  }
  _touchMoveDistance = 0;
}

bool BaseStageElementWidget::wasDragged() const { return _touchMoveDistance >= kLeastDrag; }

void BaseStageElementWidget::addChest(Node* panel, Callback<bool()> hasRedPoint) {
  panel->setVisible(true);
  _chestPlace = panel->child("box_anim_rect");
  for (const auto& [name, clipName] : kChestClips) {
    const Ref<Clip> clip = Clip::create(clipName);
    clip->setName(name);
    clip->setScale(kChestScale);
    clip->setPosition(_chestPlace->getWidth() / 2, _chestPlace->getHeight() / 2);
    _chestPlace->addChild(clip);
  }
  RedPoint::addTo(_chestPlace, whileAlive(std::move(hasRedPoint)));
  takeTouches(panel);
}

void BaseStageElementWidget::showChest(StageBoxState state) {
  if (getState() == StageBoxState::kHasReceived && _pointBox->canHideRunBox() && isHasRunBox())
    state = StageBoxState::kCanReceive;
  for (size_t i = 0; i < std::size(kChestClips); ++i)
    _chestPlace->child(kChestClips[i].first)->setVisible(i == static_cast<size_t>(state));
}

void BaseStageElementWidget::openBoxPopup(StageBoxType type, Callback<void()> onTaken) {
  const Ref<StagePointBox> box(_pointBox->getOwner()->getBox());
  dispatch(PopupEvent("stagePointBoxView",
                      Value::map({{"type", type}, {"box", box}, {"callback", toFunction(std::move(onTaken))}})));
}

Value BaseStageElementWidget::describeRun(const StagePointBox& start) const {
  const std::string target = StageRules::findNextStop(start.getConfig(), getPoint().getId());
  Value run = Value::map({{"isFinalPoint", target.empty()},
                          {"pointId", getPoint().getId()},
                          {"originalPointId", start.getOwner()->getId()}});
  if (!target.empty()) run.set("targetPointId", target);
  return run;
}

bool BaseStageElementWidget::runBoxCheck() {
  const StageRunBox* runBox = getPoint().findRunBox();
  if (runBox) _boxes->requestRunBoxClick(getMapId(), getPoint().getId(), describeRun(runBox->getStart()), true);
  return runBox;
}

void BaseStageElementWidget::runQiPaoAction(std::string_view textKey, Callback<void()> callback) {
  showBubble(getView()->getParent(), getView()->getPosition() + kCentre, textKey, std::move(callback));
}

Node* BaseStageElementWidget::showBubble(Node* parent, Vec2 place, std::string_view textKey,
                                         Callback<void()> callback) {
  constexpr int kInFront = 50;
  const Ref<Node> bubble = Layouts::load("asset/ui/Element_Qipao");
  bubble->setName("bubble");
  bubble->setText("qipao.talk", Strings::get(textKey));
  fitBubble(*bubble);
  bubble->setPosition(place);
  parent->addChild(bubble, kInFront);
  bubble->runAction(act::sequence({act::moveBy(0.2f, {0, 30}), act::delay(1.5f), act::fadeOut(0.2f),
                                   act::call(whileAlive(std::move(callback))), act::removeSelf()}));
  return bubble.get();
}
