#include "qel/battle/view/cards/HeroCardWidget.h"

#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/field/Landing.h"
#include "qel/battle/view/hud/RoleTip.h"

namespace {

constexpr float kClickWay = 10;
constexpr double kAskSeconds = 0.05;

}  // namespace

Ref<Node> HeroCardWidget::createWidgetNode() { return Layouts::load("asset/ui/HeroCardWidget.csb"); }

HeroCardWidget::HeroCardWidget(Node* node, HeroCardOwner* owner) : BattleCardWidget(node), _owner(owner) {
  Node* main = child("main");
  main->setTouchArea({{54, 9}, {108.5f, 63.5f}, {54.5f, 117.5f}, {0, 63}});
  main->setTouchEnabled(true);
  main->addTouchEventListener(whileAlive([this](Node* sender, TouchEventType type) { onTouch(sender, type); }));
}

void HeroCardWidget::onDispose() {
  stopSpawnTask();
  if (_preview) _preview->removeFromParent();
  getView()->removeFromParent();
  BattleCardWidget::onDispose();
}

Node* HeroCardWidget::getIcon() { return child("main"); }

void HeroCardWidget::setupCardInfo(const HeroCardInfo& info) {
  _info = info;
  _id = info.id;
  reloadIconImage(StringFormat("asset/battleFighter/alternate_{}.png", info.model));
  for (int i = 1; i <= info.star; ++i)
    if (auto* star = getView()->child<Image>(StringFormat("main.stars.star{}", i))) {
      star->setPicture(starPicture(i, info.innerAttrPage.asInt32(), info.innerAttrFull.isOn()));
      star->setVisible(true);
    }
  registerTouchEvents();
}

Node* HeroCardWidget::getPreviewModel() {
  if (_preview) return _preview.get();
  const Value& model = ConfigReader::getRecordById("BattleModel", _info.model);
  _preview = make<Node>();
  _preview->setAnchorPoint({0.5f, 0});
  _preview->setContentSize(
      {static_cast<float>(model["Width"].asNumber(140)), static_cast<float>(model["Height"].asNumber(220))});
  Ref<Skeleton> figure = RoleFactory::createSkeleton(_info.model, kBattleFigures);
  figure->setScale(BattleRole::getFigureScale(model));
  figure->setGray(true);
  figure->stopAt("stand", 0);
  figure->setPosition(_preview->getWidth() / 2, 0);
  _preview->addChild(figure);
  _figure = figure;
  _ring = Clip::create("xunhuan01_tibudengchang", kBattleClips);
  _ring->setPosition(figure->getPosition());
  _preview->addChild(_ring, -2);
  _preview->setTouchEnabled(true);
  _preview->addTouchEventListener(whileAlive([this](Node* sender, TouchEventType type) { onTouch(sender, type); }));
  return _preview.get();
}

void HeroCardWidget::onTouch(Node* sender, TouchEventType type) {
  if (!_isTouchOn) return;
  if (type == TouchEventType::kBegan) {
    _isClick = true;
    _touchStart = sender->getTouchBeganPosition();
    return _owner->onWillDrag(*this, _touchStart);
  }
  // If the finger goes up beside the card, the touch is cancelled. That is how a drag ends.
  const Vec2 point = type == TouchEventType::kEnded ? sender->getTouchEndPosition() : sender->getTouchMovePosition();
  if (std::hypot(point.x - _touchStart.x, point.y - _touchStart.y) > kClickWay) _isClick = false;
  if (type == TouchEventType::kMoved) {
    if (_isClick) return;
    followFinger(point);
    return _owner->onDragging(*this, point);
  }
  if (std::exchange(_isClick, false))
    _owner->onClicked(*this, point);
  else
    _owner->onDragEnd(*this, point);
}

void HeroCardWidget::followFinger(Vec2 point) {
  stopSpawnTask();
  _cell = 0;
  setUseState(CardUseState::Normal);
  auto* ground = _owner->getViewContext()->get<BattleGroundLayer>();
  Node* preview = getPreviewModel();
  if (!preview->getParent()) ground->getGroundLayer()->addChild(Ref<Node>(preview));
  preview->setPosition(ground->getGroundLayer()->convertToNodeSpace(point) - Vec2{0, 40});
  preview->setZOrder(0);
  _figure->setVisible(true);
  _ring->setVisible(false);
  showAway(true);
}

void HeroCardWidget::onFindCellToSpawn(int posInTeam) {
  BattleViewContext* context = _owner->getViewContext();
  auto* ground = context->get<BattleGroundLayer>();
  // Only one substitute can wait on the field at a time.
  _owner->resetAllHeroCard();
  Node* preview = getPreviewModel();
  if (!preview->getParent()) ground->getGroundLayer()->addChild(Ref<Node>(preview));
  const CoordMapper::ViewPoint place = ground->toView(ground->relPositionFor(posInTeam));
  preview->setPosition(place.x, place.y);
  preview->setZOrder(-static_cast<int>(place.depth));
  showAway(true);
  _ring->setVisible(true);
  playLanding(preview, _figure.get());
  _cell = posInTeam;
  setUseState(CardUseState::InUse);
  _spawning = context->scalableSchedule(whileAlive([this](ScheduledTask*, double) { trySpawn(); }), kAskSeconds);
  trySpawn();
}

// Asks the battle to let the substitute enter, unless it hasn't answered the last question yet.
void HeroCardWidget::trySpawn() {
  if (_isAsking || getUseState() != CardUseState::InUse) return;
  auto* screen = _owner->getViewContext()->get<BattleMainMediator>();
  const OperationArgs args{.id = Name::of(_id), .idx = getIdx(), .cellNo = _cell};
  if (!screen->isOperationEnabled("SpawnUnit", args)) return;
  _isAsking = true;
  screen->sendMessage("SpawnUnit", args, whileAlive([this](bool isAccepted, const Value&) { onAnswered(isAccepted); }));
}

void HeroCardWidget::onAnswered(bool isAccepted) {
  _isAsking = false;
  if (!isAccepted) return;
  reset();
  setVisible(false);
}

void HeroCardWidget::stopSpawnTask() {
  if (_spawning) _spawning->stop();
  _spawning = nullptr;
}

void HeroCardWidget::reset() {
  stopSpawnTask();
  _cell = 0;
  setUseState(CardUseState::Normal);
  // The next time, the substitute gets a new preview: if the landing of this one was cut short, its column of light
  // would stay on.
  if (_preview) std::exchange(_preview, nullptr)->removeFromParent();
  showAway(false);
  restoreNormalState();
}

void HeroCardWidget::tryReset() {
  if (_preview) reset();
}

void HeroCardWidget::explain(RoleTip& tip) const {
  const Value& hero = ConfigReader::getRecordById("HeroBase", _info.proto);
  const Value& entrance = ConfigReader::getRecordById("Skill", _info.debut);
  if (hero)
    tip.show(*getView()->child("main"), Strings::get(hero["Name"].text()),
             entrance ? Strings::get(entrance["Desc"].text()) : "");
}

void HeroCardWidget::setDisabled(bool isDisabled) { child("main.icon")->setGray(isDisabled); }

// Dims the card in its slot while the substitute stands on the field.
void HeroCardWidget::showAway(bool isAway) { child("main")->setColorTransform({1, 1, 1, isAway ? 0.3f : 1}); }
