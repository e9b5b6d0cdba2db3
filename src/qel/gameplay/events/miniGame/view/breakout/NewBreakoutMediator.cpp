/*
 * Takes one run after another through the phases of a chase. A single update() per frame counts
 * the clock, compares positions and moves `_phase` on, and that phase decides what touches, cards
 * and enemies can do. Hero, waves, sparks and background belong to a run: setUpRun() drops the old
 * ones and builds new ones. The chase starts once the server has agreed, and finish() reports the
 * result, which for a win is called through showLetter().
 */
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutMediator.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/server/Request.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/controller/BreakoutSystem.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemy.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemyFactory.h"
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutEnemyFactory.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kChaseSeconds = 90, kShowTimeSeconds = 10, kPauseAfterMiss = 0.7f, kBossHurtSeconds = 0.25f;
constexpr float kEnemyReach = 60, kDangerGap = 350, kCatchGap = 250;
constexpr int kHurtSpeedLevel = 2, kUsualSpeedLevel = 3, kRushSpeedLevel = 5;

// Returns the lane at that height, judged by where the feet and bodies of its figures are seen.
kBreakoutRoad findRoadAt(float y) {
  return y > 292 ? kBreakoutRoad::kUp : y > 226 ? kBreakoutRoad::kCenter : kBreakoutRoad::kDown;
}

Value makeFlash(const char* color) {
  return Value::list({Value::map({{"color", color}, {"alpha", 0.6}, {"duration", 2}, {"fadeout", 5}})});
}

}  // namespace

void NewBreakoutMediator::setupUIViewHierarchy(const Value& data) {
  MiniGameScreen::setupUIViewHierarchy(data);
  _stagePointId = data["stagePointId"].asText();
  Breakout& model = _miniGameSystem->getBreakoutSystem()->getBreakout();
  // A point that the model already holds wins over `pointId`. This has to come before `_point` is
  // read.
  if (!model.getPointData()) model.setGamePoint(Value::map({{"point", data["pointId"]}}));
  _point = model.getPointData();

  GameEffects::placeField(child("field"));
  Stage::fillWindow(*child("effects"));
  keepInCorner(*child("effects"));
  _effects = bindWidget<BreakoutScreenEffect>("effects");
  _hand = bindWidget<BreakoutHand>(
      "hand", {.cards = _point["Cards"],
               .mayPlay =
                   [this] {
                     // playCard() and playUniqueSkill() don't test for a running game themselves,
                     // so they depend on this. It leaves out kClosingIn, when the hero is on the
                     // way to the boss.
                     return isPlaying() &&
                            (_phase == Phase::kChase || _phase == Phase::kClearing || _phase == Phase::kShowTime);
                   },
               .onCard = bind(&NewBreakoutMediator::playCard),
               .onUniqueSkill = bind(&NewBreakoutMediator::playUniqueSkill)});
  growWithWindow(*child("field.touch"), [touch = child("field.touch")](Size) {
    touch->setContentSize({Stage::getWindowSize().width, 440});
  });
  child("field.touch")->addTouchEventListener(bind(&NewBreakoutMediator::onTouchField));
  getView()->schedule(bind(&NewBreakoutMediator::update));
  begin();
}

void NewBreakoutMediator::onDispose() {
  if (_waves) _waves->dispose();
  if (_hero) _hero->dispose();
  MiniGameScreen::onDispose();
}

// ---- a run's begin and end

void NewBreakoutMediator::clearRun() {
  if (!_run) return;
  _waves->dispose();
  _hero->dispose();
  // `_bg` is a plain pointer bound to a node inside `_run`, so it is released before that node
  // leaves the tree.
  releaseObject(_bg);
  _run->removeFromParent();
}

void NewBreakoutMediator::setUpRun() {
  clearRun();
  _run = make<Node>();
  child("field")->addChild(_run, -1);
  const auto street = make<Node>();
  street->setPosition(0, -106);
  _run->addChild(street);
  _bg = bindWidget<BreakoutBg>(street.get());
  growWithWindow(*street, whileAlive([this](Size) {
    _bg->adjustLayout({0, 0, Stage::getWindowSize().width, Stage::getWindowSize().height});
  }));
  _bg->initBackground(_point);
  // Hero and enemies live in `_lanes`. `_sparks` is its sibling and isn't shifted either, so a
  // figure's position can be handed to it unchanged.
  _run->addChild(_lanes = make<Node>());
  _run->addChild(_sparks = make<Bursts>("asset/ui/miniGame/spark_1.svg"));

  _hero = make<NewBreakoutRoleObject>(_lanes.get(), _point["Model"].asText(), _point["Hero"]);
  // Runs when the attack animation ends, so the 0.7 s after a miss are added to the length of the
  // animation. After a hit, the next attack may come at once.
  _hero->setDelegate(
      {[this] { _attackBarredFor = _hasMissed ? kPauseAfterMiss : 0; }, bind(&NewBreakoutMediator::say)});
  if (_point["ArmyList"].empty())
    _waves = make<NewBreakoutEnemyFactory>(_lanes.get(), _miniGameSystem->getBreakoutSystem()->getBreakout());
  else
    _waves = make<BreakoutEnemyFactory>(_lanes.get(), _point);
  _waves->setDelegate(this);
  _waves->createBoss();

  _phase = Phase::kReady;
  _hurts = 0;
  _secondsLeft = kChaseSeconds;
  _attackBarredFor = _bossHurtFor = 0;
  _hasWarned = _isPressWaiting = false;
  // Needs boss and hero in their places, so it follows createBoss(). It is the zero mark of the
  // chase bar.
  _firstGap = getGap();
  _hand->deal();
  _effects->perilous(false);
  setText("txt_hint", Strings::get("Break_Attack"));
  showProgress();
}

void NewBreakoutMediator::begin() {
  setUpRun();
  if (!_miniGameSystem->mayBegin()) return Stage::atFrameEnd(whileAlive([this] { dismiss(); }));
  _miniGameSystem->requestStageGameBegin(_stagePointId, whileAlive([this](const Response& response) {
                                           if (!response.isSuccess()) return dismiss();
                                           _effects->playMCEffect(BreakoutScreenEffect::createMCEffect("ReadyGo"), 0,
                                                                  bind(&NewBreakoutMediator::startChase));
                                         }));
}

void NewBreakoutMediator::startChase() {
  setRun(Run::kGoing);
  _phase = Phase::kChase;
  _bg->moveBGBySpeed();
  _hero->start(static_cast<float>(_point["Speed"].asNumber(Breakout::kBossSpeed)), Breakout::kBossSpeed);
  _waves->start();
}

void NewBreakoutMediator::onPauseChanged(bool isPaused) {
  for (const char* path : {"field", "hand", "effects"}) isPaused ? child(path)->pause(true) : child(path)->resume(true);
}

// Called when time is out, when the hero has no hp left and, for a win, by showLetter(). It may
// come in the middle of update(), whose later steps then meet kOver.
void NewBreakoutMediator::finish(bool isWin) {
  setRun(Run::kSettling);
  _phase = Phase::kOver;
  _waves->pause();
  _bg->gameOver();
  _hand->pause();
  _effects->perilous(false);
  _hero->stopMoving();
  if (BreakoutEnemy* boss = _waves->getBoss(); boss && !isWin) boss->getView()->runAction(act::moveBy(1.2f, {800, 0}));
  if (isWin) _hero->doWin();
  if (!isWin) qelAudio::play("Se_Arcade_Crash");
  const auto onClosed = whileAlive([this](const Value& answer) {
    setRun(Run::kNone);
    answer["again"].isOn() ? begin() : dismiss();
  });
  const auto onSettled = whileAlive([this, onClosed](const Response& response) {
    if (!response.isSuccess()) return dismiss();
    const PopupEvent result("miniGameResultView", response.data, onClosed, 156);
    getView()->runAction(act::sequence({act::delay(0.8f), act::call([this, result] { dispatch(result); })}));
  });
  _miniGameSystem->requestStageGameFinish(_stagePointId, Value::map({{"isWin", isWin}, {"hurts", _hurts}}), onSettled);
}

// ---- the chase

void NewBreakoutMediator::update(float seconds) {
  if (!isPlaying()) return;
  _attackBarredFor -= seconds;
  _hand->update(seconds);
  // The clock stands still in kClosingIn, since `&&` skips the subtraction. In the show time it
  // runs again from 10 s, and running out loses there too.
  if (_phase != Phase::kClosingIn && (_secondsLeft -= seconds) <= 0) return finish(false);
  if (_phase == Phase::kShowTime) updateShowTime(seconds);
  // Each test reads `_phase` afresh: if watchGap() starts kClearing and no enemy is left, the next
  // line goes on to moveToCenter() in the same frame.
  if (_phase == Phase::kChase) watchGap();
  // moveToCenter() refuses while the hero attacks or is hurt. The phase then stays kClearing, and
  // this asks again in the next frame.
  if (_phase == Phase::kClearing && _waves->getEnemyList().empty()) moveToCenter();
  letEnemiesAttack();
  showProgress();
}

float NewBreakoutMediator::getGap() const { return _waves->getBoss()->getX() - _hero->getX(); }

void NewBreakoutMediator::showProgress() {
  const auto percentOf = [](const BreakoutActor& actor) {
    return 100 * static_cast<float>(actor.getHp()) / static_cast<float>(actor.getMaxHp());
  };
  child<Bar>("top.hp")->setPercent(percentOf(*_hero));
  setText("top.txt_time", std::to_string(static_cast<int>(std::ceil(std::max(0.f, _secondsLeft)))));
  const bool isCaught = _phase >= Phase::kClosingIn;
  if (_phase == Phase::kOver) return;
  child("top.chase")->setVisible(!isCaught);
  child("top.boss")->setVisible(isCaught);
  child<Bar>("top.boss.hp")->setPercent(percentOf(*_waves->getBoss()));
  // A hurt throws the hero far back for a moment. The bar waits, so it doesn't swing with that.
  if (_hero->getRoleState() == kRoleStatus::kHurt) return;
  // The share of the way covered, from the first gap down to the catch gap. With a first gap of
  // 1000 and 625 now, (1000 - 625) / (1000 - 250) = 0.5.
  const float closed = std::clamp((_firstGap - getGap()) / (_firstGap - kCatchGap), 0.f, 1.f);
  auto* way = child<Bar>("top.chase.way");
  way->setPercent(100 * closed);
  child("top.chase.runner")->setPosition(way->getPosition() + Vec2{closed * way->getWidth(), 4});
}

void NewBreakoutMediator::letEnemiesAttack() {
  for (const Ref<BreakoutEnemy>& enemy : _waves->getEnemyList()) {
    const bool isNear = std::abs(enemy->getFigureX() - _hero->getX()) <= kEnemyReach;
    if (!isNear || enemy->getRoad() != _hero->getRoad() || !enemy->canAttack() || enemy->getIsHurt()) continue;
    enemy->doAttackAction();
    // The enemy swings either way. doHurtAction() makes canHurt() false, so a second enemy in the
    // same loop costs no hp, and finish() isn't called twice from here.
    if (_hero->canHurt()) hurtHero(enemy->getDamage());
  }
}

void NewBreakoutMediator::hurtHero(int64_t damage) {
  ++_hurts;
  qelAudio::play("Se_Arcade_Punch");
  _sparks->show(_hero->getView()->getPosition());
  _hero->doHurtAction(damage);
  _bg->changeSpeedByHurt(kHurtSpeedLevel);
  _bg->flashScreen(makeFlash("#ff3020"), 30);
  say(BreakBubbleType::kRoleHurt);
  // Has to follow doHurtAction(), which takes the hp away. The limit is a third, without the
  // rounding of a division: of 100 hp, 33 count as perilous (99 < 100) and 34 don't.
  _effects->perilous(3 * _hero->getHp() < _hero->getMaxHp());
  if (_hero->getHp() == 0) finish(false);
}

void NewBreakoutMediator::watchGap() {
  if (_hero->getRoleState() == kRoleStatus::kHurt) return;
  // The flag is only touched once the gap is small enough, and stays set for the run: a hero
  // thrown back who comes near again gets no second warning.
  if (getGap() <= kDangerGap && !std::exchange(_hasWarned, true)) {
    _effects->playMCEffect(BreakoutScreenEffect::createMCEffect("Danger"));
    say(BreakBubbleType::kRoleNear);
  }
  if (getGap() > kCatchGap) return;
  _phase = Phase::kClearing;
  _waves->stopCreateEnemy();
  // The distance between hero and boss stays the same until no enemy is left.
  _waves->getBoss()->stopMoving();
  // A list of one step also drops whatever was left of `SpeedSteps`, so no later step makes the
  // hero gain on the boss again.
  _hero->changeSpeed(Value::list({Value::map({{"speed", Breakout::kBossSpeed}})}));
}

// NewBreakoutEnemyFactory calls this with the first group of its loop, so the speed steps begin
// when the first list is used up.
void NewBreakoutMediator::changeRoleSpeed() {
  _hero->changeSpeed(_point["SpeedSteps"]);
  say(BreakBubbleType::kRoleSpeedUp);
}

void NewBreakoutMediator::say(std::string_view bubbleType) {
  _hero->showBubble(Strings::get("Break_Bubble_" + std::string(bubbleType)));
}

// ---- what the player does

void NewBreakoutMediator::onTouchField(Node* field, TouchEventType type) {
  if (!isPlaying()) return;
  const bool isPress = type == TouchEventType::kBegan;
  // Only noted here; updateShowTime() turns it into a blow. Several presses during one hurt leave
  // a single blow.
  if (_phase == Phase::kShowTime && isPress) _isPressWaiting = true;
  if ((_phase != Phase::kChase && _phase != Phase::kClearing) || (!isPress && type != TouchEventType::kMoved)) return;
  const Vec2 touch = isPress ? field->getTouchBeganPosition() : field->getTouchMovePosition();
  const kBreakoutRoad road = findRoadAt(_lanes->convertToNodeSpace(touch).y);
  // A press on another lane only moves the hero there; it takes a further press to strike. A drag
  // changes lanes too, but doesn't strike.
  if (road != _hero->getRoad()) {
    qelAudio::play("Se_Arcade_Swish");
    _hero->changeRoad(road);
  } else if (isPress && _hero->getRoleState() == kRoleStatus::kNormal && _attackBarredFor <= 0) {
    attack();
  }
}

void NewBreakoutMediator::attack() {
  constexpr float kHalfAFigure = 40;
  const Rect area = _hero->getAttackRect()->getWorldBox();
  // Enemies are judged by a single x, so the area is widened by half a figure on both sides: a
  // left edge of 300 and a width of 200 cover 260 to 540.
  const float left = _lanes->convertToNodeSpace({area.x, 0}).x;
  _hero->doAttackAction();
  // The blow lands as the animation starts, while `_hasMissed` is read at its end, by the hero's
  // delegate.
  _hasMissed = !strikeLane(left - kHalfAFigure, left + area.width + kHalfAFigure, _point["Attack"].asInt());
  if (_hasMissed) qelAudio::play("Se_Arcade_Swish");
  say(_hasMissed ? BreakBubbleType::kAttackInvalid : BreakBubbleType::kAttackEnemy);
}

bool NewBreakoutMediator::strikeLane(float fromX, float toX, int64_t damage) {
  bool hasHit = false;
  for (const Ref<BreakoutEnemy>& enemy : _waves->getEnemyList()) {
    const float x = enemy->getFigureX();
    // An enemy that is no longer alive doesn't save the blow from being a miss. Both ends of the
    // range count.
    if (!enemy->isLive() || enemy->getRoad() != _hero->getRoad() || x < fromX || x > toX) continue;
    if (enemy->getState() == "skill1") _effects->playMCEffect(BreakoutScreenEffect::createMCEffect("AbortCombo"));
    hasHit = true;
    qelAudio::play("Se_Arcade_Punch");
    _sparks->show({x, enemy->getView()->getPosition().y});
    enemy->doHurtAction(damage);
  }
  return hasHit;
}

void NewBreakoutMediator::playCard(int64_t damage) {
  const float y = _hero->getView()->getPosition().y, edge = Stage::getWindowSize().width;
  const Ref<Image> wave = GameEffects::addPicture(_run.get(), "asset/ui/breakout/wave.svg", {_hero->getX() + 60, y});
  wave->runAction(act::sequence({act::moveTo(0.3f, {edge + 100, y}), act::removeSelf()}));
  qelAudio::play("Se_Arcade_Blast");
  // The wave is only a picture; the damage falls at once, and reaches enemies beyond both sides of
  // the window. A card that hits nothing brings no pause, as `_hasMissed` isn't set.
  if (_phase == Phase::kShowTime)
    hitBoss(damage);
  else
    strikeLane(-edge, 2 * edge, damage);
}

void NewBreakoutMediator::playUniqueSkill() {
  constexpr float kRushSeconds = 3, kSpeedChangeMs = 300;
  _effects->showPortraitEffect(RoleFactory::createRolePicPath(_point["Portrait"].text(), RolePicType::kPortrait), {},
                               Strings::get("Break_UniqueName"));
  _bg->flashScreen(makeFlash("#ffffff"), 30);
  // In the show time it counts as three usual blows: 30 for an attack of 10.
  if (_phase == Phase::kShowTime) return hitBoss(3 * _point["Attack"].asInt());
  for (const Ref<BreakoutEnemy>& enemy : _waves->getEnemyList())
    if (enemy->isLive()) enemy->doDieAction();
  _bg->changeSpeedByUpDown(kRushSpeedLevel, kSpeedChangeMs);
  // Tied to `_run`, since a new run has a background of its own.
  _run->runAction(act::sequence(
      {act::delay(kRushSeconds), act::call([this] { _bg->changeSpeedByUpDown(kUsualSpeedLevel, kSpeedChangeMs); })}));
}

void NewBreakoutMediator::dieCallback(bool isBoss, const std::string&) {
  if (!isBoss) _hand->onEnemyThrown();
}

// ---- show time

void NewBreakoutMediator::moveToCenter() {
  if (_phase != Phase::kClearing || _hero->getRoleState() != kRoleStatus::kNormal) return;
  _phase = Phase::kClosingIn;
  _waves->enterShowTime();
  _effects->playShowTime();
  _waves->getBoss()->moveToCenter();
  say(BreakBubbleType::kBossCatch);
  setText("txt_hint", Strings::get("Break_Mash"));
  // moveToBoss() stops 150 before the target, so a window 1000 wide puts the hero at 600 - 150 =
  // 450. The 10 s begin only on arrival.
  _hero->moveToBoss(Stage::getWindowSize().width / 2 + 100, 15, [this] {
    _phase = Phase::kShowTime;
    _secondsLeft = kShowTimeSeconds;
  });
}

// Called each frame during the show time. A press while the boss is hurt counts when that hurt ends.
void NewBreakoutMediator::updateShowTime(float seconds) {
  // Presses can land one blow per 0.25 s, so about 40 in the 10 s at most.
  if ((_bossHurtFor -= seconds) > 0) return;
  if (_waves->getBoss()->getIsHurt()) _waves->getBoss()->finishHurtAct();
  if (std::exchange(_isPressWaiting, false)) hitBoss(_point["Attack"].asInt());
}

void NewBreakoutMediator::hitBoss(int64_t damage) {
  constexpr int kBlowFrame = 8;
  BreakoutEnemy* boss = _waves->getBoss();
  // Cards and the skill come here without waiting for the last hurt to end, and start the 0.25 s
  // anew.
  _bossHurtFor = kBossHurtSeconds;
  qelAudio::play("Se_Arcade_Punch");
  _sparks->show(boss->getView()->getPosition());
  _hero->switchState("attack", {.start = kBlowFrame});
  boss->doHurtAction(damage);
}

void NewBreakoutMediator::doFinalEffect() {
  constexpr float kFinalBlowSeconds = 0.5f;
  // The player has won now, and can't pause or leave the run any more.
  setRun(Run::kSettling);
  // Has to come before kOver, in which showProgress() leaves out the boss's bar.
  showProgress();
  _phase = Phase::kOver;
  _bg->pause();
  _bg->flashScreen(Value::list({Value::map({{"color", "#ffffff"}, {"colorInvert", true}, {"duration", 4}})}), 30);
  const Ref<Clip> knockOut = BreakoutScreenEffect::createMCEffect("KO");
  knockOut->setScale(0.6f);
  _effects->playMCEffect(knockOut);
  say(BreakBubbleType::kFinalAttack);
  _hero->doAttackBossAction();
  // updateShowTime() doesn't run in kOver, so the boss's last hurt has to be ended from here.
  _run->runAction(
      act::sequence({act::delay(kFinalBlowSeconds), act::call([this] { _waves->getBoss()->finishHurtAct(); })}));
}
