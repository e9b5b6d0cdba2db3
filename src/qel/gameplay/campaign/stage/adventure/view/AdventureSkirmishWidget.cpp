/*
 * Runs an endless skirmish as a cycle: an enemy runs in, takes blows, falls, and the next one
 * comes. Blows come from a timer and from taps, and both go through strike() and landBlow().
 * `_isEnemyInReach` guards the cycle: it is true only from the enemy's arrival until its fall or a
 * pause. The blows are counted in the stage, and that count is the measure of the enemy's health.
 */
#include "qel/gameplay/campaign/stage/adventure/view/AdventureSkirmishWidget.h"

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureTeam.h"

namespace {

constexpr int kBlowsToFell = 5;
constexpr float kSecondsBetweenBlows = 1.5f, kSecondsUntilBlowLands = 0.3f;

}  // namespace

void AdventureSkirmishWidget::userInject() {
  BaseWidget::userInject();
  // A blow from a tap lands without the delay that an automatic one has.
  getView()->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) strike(false);
  }));
}

AdventureStage& AdventureSkirmishWidget::getAdventure() const { return _adventureSystem->getStage(); }

// Replaces whatever stood at `path`. The returned pointer doesn't own the figure, which lives as a
// child of that node until it is replaced, and it is null if no figure could be made.
RoleFigure* AdventureSkirmishWidget::placeFigure(std::string_view path, const std::string& modelId) {
  const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(modelId);
  child(path)->removeAllChildren();
  if (figure) child(path)->addChild(figure);
  return figure.get();
}

void AdventureSkirmishWidget::restart() {
  // Stopping the old actions first keeps a second call from adding another loop of blows.
  pause();
  _hero = placeFigure("hero", AdventureTeam::getLeaderModelId(getAdventure()));
  bringEnemy();
  getView()->runAction(act::repeatForever(
      act::sequence({act::delay(kSecondsBetweenBlows), act::call(whileAlive([this] { strike(true); }))})));
}

// The view carries the loop and the blows under way, the "enemy" node the wait for the next enemy,
// so both have to be stopped.
void AdventureSkirmishWidget::pause() {
  _isEnemyInReach = false;
  for (Node* node : {getView(), child("enemy")}) node->stopAllActions();
}

void AdventureSkirmishWidget::bringEnemy() {
  constexpr Vec2 kFromAfar{-170, 0};
  // The count has to start at zero for each enemy, or the new one would come in already hurt.
  getAdventure().clearAttackTimes();
  getAdventure().clearAutoAttackTimes();
  child("health")->setVisible(false);
  _enemy = placeFigure("enemy", getAdventure().getCurrentPoint().getEnemyModel());
  // Without a figure the enemy never comes into reach, so strike() does nothing.
  if (!_enemy) return;
  _enemy->getAnim()->play("run", true);
  _enemy->setPosition(kFromAfar);
  _enemy->runAction(act::sequence({act::moveTo(0.6f, {}), act::call(whileAlive([this] {
                                     _enemy->runStandAction();
                                     _isEnemyInReach = true;
                                     child<Bar>("health.bar")->setPercent(100);
                                     child("health")->setVisible(true);
                                   }))}));
}

void AdventureSkirmishWidget::strike(bool isAuto) {
  if (!_hero || !_isEnemyInReach) return;
  _hero->runAction("attack");
  getView()->runAction(act::sequence(
      {act::delay(isAuto ? kSecondsUntilBlowLands : 0), act::call(whileAlive([this, isAuto] { landBlow(isAuto); }))}));
}

void AdventureSkirmishWidget::landBlow(bool isAuto) {
  // The enemy may have fallen to a tap during the 0.3 seconds in which an automatic blow was under
  // way.
  if (!_isEnemyInReach) return;
  getAdventure().addAttackTime(isAuto);
  // After two blows three are left, and the bar shows 60 percent.
  const int blowsLeft = kBlowsToFell - getAdventure().getAttackTimes();
  child<Bar>("health.bar")->setPercent(100.f * static_cast<float>(blowsLeft) / kBlowsToFell);
  const Ref<Clip> spark = Clip::create("hit_fight");
  spark->removeAtEnd();
  child("blows")->addChild(spark);
  if (blowsLeft > 0) return _enemy->runAction("hurt1");

  // Cleared at once, so that no blow hits the fallen enemy during the second before the next one
  // is brought.
  _isEnemyInReach = false;
  _enemy->getAnim()->play("down");
  dropCoins();
  child("enemy")->runAction(act::sequence({act::delay(1), act::call(bind(&AdventureSkirmishWidget::bringEnemy))}));
}

void AdventureSkirmishWidget::dropCoins() {
  constexpr int kCoins = 4;
  if (!getAdventure().isBoxFilling()) return;
  Node* from = child("blows");
  // The coins are children of "blows", so the middle of the box is converted through world space
  // into that node's coordinates.
  const Vec2 goal = from->convertToNodeSpace(_box->convertToWorldSpace({_box->getWidth() / 2, _box->getHeight() / 2}));
  for (int i = 0; i < kCoins; ++i) {
    const Ref<Node> coin = IconFactory::createSimplePic(i == 0 ? "IR_Adventure" : "IR_Gold", 32);
    from->addChild(coin);
    // The coins hop to -50, -6, 38 and 82 and wait 0.08 seconds longer one after the other, so
    // they fly to the box in a row.
    coin->runAction(act::sequence({act::jumpBy(0.4f, {static_cast<float>(44 * i - 50), -80}, 70, 1),
                                   act::delay(0.2f + 0.08f * static_cast<float>(i)),
                                   act::easeSineIn(act::moveTo(0.3f, goal)), act::removeSelf()}));
  }
}
