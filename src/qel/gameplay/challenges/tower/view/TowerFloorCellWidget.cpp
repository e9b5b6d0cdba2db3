#include "qel/gameplay/challenges/tower/view/TowerFloorCellWidget.h"

#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/view/TowerViewConfig.h"

namespace {

// Places on a left ledge: where the player's figure stands, and both ends of the stairs.
constexpr Vec2 kOwnPlace{350, 50}, kStairsFoot{440, 50}, kStairsHead{696, 290};
constexpr float kLedgeFigureScale = 0.62f, kWalkSpeed = 520;

// Puts a figure into the node, with its feet at the origin. Returns null if there is no such model.
RoleFigure* standFigure(Node* place, const std::string& modelId) {
  const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(modelId);
  place->removeAllChildren();
  if (!figure) return nullptr;
  figure->setAnchorPoint({0.5f, 0});
  figure->setScale(kLedgeFigureScale);
  place->addChild(figure);
  return figure.get();
}

const TowerViewConfig::BuffLook& getOrbLook(int floorIndex) {
  return TowerViewConfig::kTowerBuffBg[static_cast<size_t>(floorIndex / 4) % TowerViewConfig::kTowerBuffBg.size()];
}

}  // namespace

void TowerFloorCellWidget::userInject() {
  _stage = _towerSystem->getCurStage();
  if (!isLeft()) {
    for (const char* name : {"ledge", "stairs", "arrival", "plate", "thing", "stars", "hint", "touch", "own_touch",
                             "say_own", "say_enemy"})
      child(name)->setPosition(onOwnSide(child(name)->getPosition()));
    for (const char* name : {"ledge", "stairs", "arrival", "say_own.bg", "say_enemy.bg"}) child(name)->setScale(-1, 1);
  }
  const bool isTop = _options.index == _stage->getMaxFloor();
  child("stairs")->setVisible(!isTop);
  child("bell")->setVisible(isTop);
  child("ground")->setVisible(_options.index == 1);
  child("arrival")->setVisible(_options.index > 1 && getView()->getTag() == 1);
  setText("plate.txt", std::to_string(_options.index));
  ui::onTap(*this, child("touch"), _options.onTapFloor);
  ui::onTap(*this, child("own_touch"), _options.onTapOwnFigure);
  setupView();
}

const TowerFloor& TowerFloorCellWidget::getFloor() const { return *_stage->getFloorByIndex(_options.index); }

TowerFloorCellWidget::State TowerFloorCellWidget::getState() const {
  const TowerModel& model = *_towerSystem->getTowerModel();
  const int current = model.getFloorIndex(model.getCurFloorId());
  return _options.index > current ? State::kAhead : _options.index == current ? State::kCurrent : State::kPassed;
}

Vec2 TowerFloorCellWidget::onOwnSide(Vec2 point) const {
  return isLeft() ? point : Vec2{getView()->getWidth() - point.x, point.y};
}

void TowerFloorCellWidget::setupView() {
  showThing();
  showStars();
  showHint();
  updateMyRole();
}

void TowerFloorCellWidget::showThing() {
  const bool isPassed = getState() == State::kPassed;
  Node* thing = child("thing");
  thing->removeAllChildren();
  thing->setOpacity(255);
  if (getFloor().getType() == KFloorType::kBox) return refreshBoxStatus();
  if (getFloor().getType() == KFloorType::kBuff) {
    ui::addClip(thing, "altar_patabuff");
    if (!isPassed) ui::addClip(thing, getOrbLook(_options.index).anim);
  } else if (!isPassed) {
    standFigure(thing, getFloor().getEnemyAnimId());
    thing->setScale(isLeft() ? 1 : -1, 1);
  } else {
    ui::addClip(thing, "flag_patabuff");
  }
}

void TowerFloorCellWidget::refreshBoxStatus() {
  if (getFloor().getType() != KFloorType::kBox) return;
  const State state = getState();
  const bool isEmpty =
      state == State::kPassed || (state == State::kCurrent && _towerSystem->getTowerModel()->getCanBuyBoxTimes() == 0);
  child("thing")->removeAllChildren();
  Clip* chest = ui::addClip(child("thing"), isEmpty                  ? "jinxiangdhc_baoxiangkaiqi"
                                            : state == State::kAhead ? "jinxiangdha_baoxiangkaiqi"
                                                                     : "jinxiangdhb_baoxiangkaiqi");
  chest->setScale(0.55f);
  chest->setPosition(0, 46);
}

void TowerFloorCellWidget::showStars() {
  const int stars = getFloor().getStar();
  child("stars")->setVisible(getFloor().getType() == KFloorType::kEnemy);
  for (int star = 1; star <= TowerRules::kMostStars; ++star)
    child("stars.won" + std::to_string(star))->setVisible(star <= stars);
}

void TowerFloorCellWidget::showHint() {
  const bool isHere = getState() == State::kCurrent;
  child("touch")->setVisible(isHere);
  child("own_touch")->setVisible(isHere);
  child("hint")->setVisible(isHere && !_towerSystem->isTodayFinishTower() && getFloor().getStar() == 0);
}

void TowerFloorCellWidget::updateMyRole() {
  Node* own = child("own");
  own->stopAllActions();
  own->removeAllChildren();
  _ownFigure = getState() == State::kCurrent ? standFigure(own, _towerSystem->getAvatarModelId()) : nullptr;
  own->setPosition(onOwnSide(kOwnPlace));
  own->setScale(isLeft() ? -1 : 1, 1);
  talk();
}

void TowerFloorCellWidget::talk() {
  constexpr float kPause = 0.5f, kSpoken = 2.6f;
  const bool isFacing = _ownFigure && getFloor().getType() == KFloorType::kEnemy && getFloor().getStar() == 0;
  const Value lines =
      isFacing ? TowerSystem::getBubbleList(_towerSystem->getAvatarModelId(), getFloor().getEnemyAnimId()) : Value();
  for (const int turn : {0, 1}) {
    Node* bubble = child(turn == 0 ? "say_own" : "say_enemy");
    bubble->stopAllActions();
    bubble->setVisible(false);
    if (!lines[turn]) continue;
    bubble->setText("txt", Strings::get(lines[turn].text()));
    bubble->runAction(act::sequence(
        {act::delay(kPause + kSpoken * static_cast<float>(turn)), act::show(), act::delay(kSpoken), act::hide()}));
  }
}

// ---- In motion

void TowerFloorCellWidget::updateView(Callback<void()> onEnd) {
  showStars();
  showHint();
  if (getState() == State::kPassed) return leave(std::move(onEnd));
  if (!_ownFigure) return arrive(std::move(onEnd));
  child("own")->runAction(act::sequence({act::jumpBy(0.6f, {}, 36, 2), act::call(onEnd)}));
}

void TowerFloorCellWidget::leave(Callback<void()> onEnd) {
  for (const char* name : {"say_own", "say_enemy"}) {
    child(name)->stopAllActions();
    child(name)->setVisible(false);
  }
  if (getFloor().getType() == KFloorType::kEnemy) {
    child("thing")->runAction(act::fadeOut(0.35f));
  } else {
    showThing();
    if (getFloor().getType() == KFloorType::kBuff)
      ui::addClip(child("thing"), getOrbLook(_options.index).moveanim)->removeAtEnd();
  }
  walk({onOwnSide(kStairsFoot), onOwnSide(kStairsHead)}, std::move(onEnd));
}

void TowerFloorCellWidget::arrive(Callback<void()> onEnd) {
  showThing();
  updateMyRole();
  child("own")->setPosition(onOwnSide(kStairsFoot));
  walk({onOwnSide(kOwnPlace)}, std::move(onEnd));
}

void TowerFloorCellWidget::walk(std::vector<Vec2> way, Callback<void()> onEnd) {
  if (!_ownFigure) return onEnd();
  Node* own = child("own");
  Vec2 from = own->getPosition();
  own->setScale(way.back().x > from.x ? 1 : -1, 1);
  if (Skeleton* skeleton = _ownFigure->getAnim()) skeleton->play("run", true);
  act::List steps;
  for (const Vec2 to : way) {
    steps.push_back(act::moveTo(std::hypot(to.x - from.x, to.y - from.y) / kWalkSpeed, to));
    from = to;
  }
  steps.push_back(act::call(whileAlive([this, onEnd] {
    _ownFigure->runStandAction();
    onEnd();
  })));
  own->runAction(act::sequence(std::move(steps)));
}
