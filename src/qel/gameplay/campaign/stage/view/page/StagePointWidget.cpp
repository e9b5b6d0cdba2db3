/*
 * Shows one point of the map and opens its detail popup on a click. `userInject` sets what stays
 * fixed, such as the medal, the name and their places, and `updateView` redraws what depends on
 * progress, so it can be called again at any time after that. The animations act on separate
 * nodes: the stars drop in on their own, while bobbing, opening and hopping move or scale the
 * body.
 */
#include "qel/gameplay/campaign/stage/view/page/StagePointWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// The tag lets `callAttention` find and stop the bobbing without touching other actions on the
// body.
constexpr int kMostStars = 3, kBobTag = 1;
constexpr float kMedalWidth = 90, kBossWidth = 120, kSideWidth = 76;

float getMedalWidth(const BaseStagePoint& point) {
  // A boss is tested first, so it gets the big medal whether or not it is numbered.
  return point.isBoss() ? kBossWidth : point.isNumbered() ? kMedalWidth : kSideWidth;
}

const char* getMedalKind(const BaseStagePoint& point) {
  if (point.isBoss()) return "red";
  if (!point.isNumbered()) return "green";
  return point.getType() == StageType::kMain ? "blue" : point.getType() == StageType::kHard ? "orange" : "purple";
}

}  // namespace

Ref<Node> StagePointWidget::createWidgetNode() { return Layouts::load("asset/ui/stage/point"); }

std::string StagePointWidget::getHeadPicture(const BaseStagePoint& point) {
  // `StageMapPage::listPictures` asks for the same path, so the head loaded ahead is the one shown
  // here.
  return RoleFactory::createRolePicPath(point.getHeadId(),
                                        point.isBoss() ? RolePicType::kPoint : RolePicType::kNormalPoint);
}

StagePointWidget::StagePointWidget(Node* node, const Options& options) : BaseWidget(node), _point(options.point) {}

void StagePointWidget::userInject() {
  BaseWidget::userInject();
  // The medal grows from its middle, so its neighbours move by half the difference. A boss gives
  // 15: stars and arrow go up by 15 and the plate down by 15. A side point gives -7, which draws
  // them closer.
  const float width = getMedalWidth(*_point), growth = (width - kMedalWidth) / 2;
  Node* medal = child("point_click_panel.body.medal");
  // The scale goes on the medal and not on the body, because `playOpening` always brings the body
  // back to 1.
  medal->setScale(width / kMedalWidth);
  medal->child<Image>("disc")->setPicture(StringFormat("stage_medal_{}.png", getMedalKind(*_point)));
  medal->child("horns")->setVisible(_point->isBoss());
  medal->child<Image>("head")->setPicture(getHeadPicture(*_point));
  for (Node* above : {child("point_click_panel.body.stars"), child("point_click_panel.body.arrow")})
    above->setPosition(above->getPosition() + Vec2{0, growth});

  Node* plate = child("plate");
  auto* name = plate->child<Text>("txt_name");
  name->setString(_point->isNumbered()
                      ? StringFormat("{}-{} {}", _point->getOwner()->getIndex(), _point->getOrder(), _point->getName())
                      : _point->getName());
  // The width depends on the text, so the name has to be set first.
  plate->child("bg")->setContentSize({name->getWidth() + 28, plate->child("bg")->getHeight()});
  plate->setPosition(plate->getPosition() - Vec2{0, growth});

  GameStyle::setBtnClickEffect(child("point_click_panel"), bind(&StagePointWidget::onClickPoint));
  updateView();
}

void StagePointWidget::updateView() {
  // A hidden point keeps its secret look until it is passed. Only the body and the plate are
  // hidden, not the click panel around them.
  const bool isOpen = _point->isUnlock().isUnlocked, isSecret = _point->isHide() && !_point->isPass();
  child("secret")->setVisible(isSecret);
  for (Node* part : {child("point_click_panel.body"), child("plate")}) part->setVisible(!isSecret);
  child("point_click_panel.body.medal")->setGray(!isOpen);
  child("point_click_panel.body.lock")->setVisible(!isOpen);
  child("point_click_panel.body.done")->setVisible(_point->isOnce() && _point->isPass());
  child<Text>("plate.txt_name")->setTextColor(Color::hex(isOpen ? 0xffffff : 0xb4bdd2));
  showStars();
  callAttention(isOpen && !_point->isPass() && !isSecret);
  if (_box) _box->updateView();
}

void StagePointWidget::showStars() {
  Node* stars = child("point_click_panel.body.stars");
  // Once-only points show the done mark in place of stars.
  stars->setVisible(_point->isPass() && !_point->isOnce());
  for (int star = 1; star <= kMostStars; ++star) {
    auto* image = stars->child<Image>(StringFormat("star{}", star));
    // With 2 of 3 stars won, the third is shown empty. A point that offers one star shows just the
    // first image.
    image->setVisible(star <= _point->getTotalStarCount());
    image->setPicture(star <= _point->getStarCount() ? "star_normal.png" : "star_empty.png");
  }
}

void StagePointWidget::callAttention(bool isNext) {
  Node* body = child("point_click_panel.body");
  child("glow")->setVisible(isNext);
  body->child("arrow")->setVisible(isNext && _point->isNumbered());
  // Nothing to do if the body already bobs or rests as wanted. Without this, every refresh would
  // start the bobbing afresh.
  if (isNext == (body->getActionByTag(kBobTag) != nullptr)) return;
  const Vec2 home{body->getParent()->getWidth() / 2, body->getParent()->getHeight() / 2};
  body->stopActionByTag(kBobTag);
  // Stopping can catch the body partway up, so it is put back in the middle of its parent.
  body->setPosition(home);
  if (!isNext) return;
  body->runAction(act::repeatForever(act::sequence({act::easeSineInOut(act::moveTo(0.7f, home + Vec2{0, 8})),
                                                    act::easeSineInOut(act::moveTo(0.7f, home))}))
                      ->tagWith(kBobTag));
}

void StagePointWidget::onClickPoint(Node*, TouchEventType type) {
  if (type != TouchEventType::kEnded) return;
  // A locked point answers with the reason as a tip and opens no popup.
  if (const StageLock lock = _point->isUnlock(); !lock) return void(dispatch(ShowTipEvent(lock.tip)));
  qelAudio::play("Se_Click_Open_2");
  dispatch(PopupEvent(_point->getPointDetailViewName(), Value::map({{"point", Ref<BaseStagePoint>(_point)}})));
}

void StagePointWidget::playPass() {
  // The layout is only asked for as many stars as `showStars` handles, even if the count is
  // higher. They start to grow after 0.3, 0.45 and 0.6 seconds.
  for (int star = 1; star <= std::min(kMostStars, _point->getStarCount()); ++star) {
    Node* image = child("point_click_panel.body.stars")->child(StringFormat("star{}", star));
    image->setScale(0);
    image->runAction(act::sequence(
        {act::delay(0.15f + 0.15f * static_cast<float>(star)), act::easeBackOut(act::scaleTo(0.25f, 1))}));
  }
}

void StagePointWidget::playOpening(float delaySeconds) {
  Node* body = child("point_click_panel.body");
  // The body shrinks at once and waits in that size, so the spring at the end of the delay has
  // room to grow.
  body->setScale(0.8f);
  body->runAction(act::sequence({act::delay(delaySeconds), act::easeElasticOut(act::scaleTo(0.6f, 1))}));
}

void StagePointWidget::hop(float delaySeconds) {
  // The jump has no distance, so the body lands where it started. `NewMainStageMapRouteWidget`
  // passes 0.8, 0.9 and so on to make the points hop in turn.
  child("point_click_panel.body")->runAction(act::sequence({act::delay(delaySeconds), act::jumpBy(0.35f, {}, 34, 1)}));
}
