#include "qel/gameplay/events/miniGame/view/small/JumpClubMediator.h"

#include <algorithm>
#include <utility>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/gameplay/events/miniGame/controller/JumpSystem.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "qel/utils/qelAudio.h"

namespace {

// Where the hero stands in the field. The node "world", whose origin lies on the first pillar's top, moves to keep them
// there.
constexpr float kJumperScreenX = 240, kPillarTopY = 230, kJumperScale = 0.42f;

}  // namespace

void JumpClubMediator::setupUIViewHierarchy(const Value& data) {
  MiniGameScreen::setupUIViewHierarchy(data);
  _game = _miniGameSystem->getJumpSystem()->getClubGameJumpData();
  GameEffects::placeField(child("field"));
  _hero = RoleFactory::createSkeleton("Model_H001");
  child("field.world")->addChild(_hero, 2);
  child("field.world")->addChild(_sparks, 3);
  child("field.touch")->addTouchEventListener(bind(&JumpClubMediator::onTouchSky));
  getView()->schedule(bind(&JumpClubMediator::update));
  bindLobby();
  leaveRun();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &JumpClubMediator::refreshLobby);
  mapEventListener(EVT_CLUB_MINIGAME_RESULT_SCUESS, &JumpClubMediator::onResult);
  _miniGameSystem->requestClubGameInfo(_game->getId(), bind(&JumpClubMediator::refreshLobby));
}

// ---- the lobby

void JumpClubMediator::bindLobby() {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("MiniJump_Title"),
                                             .currencyInfo = {"IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); }});
  setText("lobby.desclabel", Strings::get("MiniJump_Hint"));
  bindWidget<OneLevelMainButton>(
      "lobby.beginbtn", {.text = Strings::get("MiniGame_Begin"), .onClick = bind(&JumpClubMediator::onClickBegin)});
  const auto bindButton = [this](const char* path, Callback<void()> action) {
    ui::onTap(*this, child(path), std::move(action), "Se_Click_Open_2");
  };
  bindButton("lobby.timesnode.addbtn", [this] { _miniGameSystem->offerClubPlay(*_game); });
  bindButton("bottomnode.rankbtn", [this] { _miniGameSystem->tryEnterClubGameRank(MiniGameType::kJump); });
  bindButton("bottomnode.rulebtn", [this] { showRules(*this, Strings::get("MiniGame_Rules"), "MiniJump_Rule"); });
  bindButton("bottomnode.rewardbtn", [this] { dispatch(PopupEvent("JumpRewardTipView")); });
}

void JumpClubMediator::showLobby(bool isShown) {
  for (const char* path : {"topinfo_node", "lobby", "bottomnode"}) child(path)->setVisible(isShown);
  for (const char* path : {"txt_score", "txt_hint", "gathered", "field.touch"}) child(path)->setVisible(!isShown);
  refreshLobby();
}

void JumpClubMediator::refreshLobby() {
  setText("lobby.scorelabel2", std::to_string(_game->getHistoryHighScore()));
  GameEffects::showPlays(child<Text>("lobby.timesnode.timelabel2"), _game->getTimes(), _game->getTimesMax());
  child("lobby.timesnode.addbtn")->setVisible(_game->getTimes() <= 0);
  child("lobby.timesnode.addbtn")->setGray(_game->getBuyTimes() <= 0);
}

void JumpClubMediator::onClickBegin() {
  qelAudio::play("Se_Click_Common_1");
  if (_game->getTimes() <= 0) return _miniGameSystem->offerClubPlay(*_game);
  _miniGameSystem->requestClubGameStart(_game->getId(), bind(&JumpClubMediator::startRun));
}

void JumpClubMediator::startRun() {
  layCourse(_game->getSeed());
  showLobby(false);
  setRun(Run::kGoing);
}

void JumpClubMediator::leaveRun() {
  layCourse(0);
  showLobby(true);
}

void JumpClubMediator::playAgain() {
  leaveRun();
  onClickBegin();
}

void JumpClubMediator::onPauseChanged(bool isPaused) {
  _heldSeconds.reset();
  showCharge();
  isPaused ? child("field.world")->pause(true) : child("field.world")->resume(true);
}

// ---- the course

void JumpClubMediator::layCourse(uint64_t seed) {
  _course.emplace(seed, _game->getJumpPoint().getItems());
  _jumps = Value::list();
  _gathered = Value::map();
  _isInTheAir = false;
  _pillarsShown = 0;
  child("field.world.pillars")->removeAllChildren();
  _hero->stopAllActions();
  _hero->setPosition(0, 0);
  _hero->play("stand", true);
  onPauseChanged(false);
  setText("txt_score", "0");
  GameEffects::showAmounts(child("gathered"), _gathered);
  slideToHero(0);
}

void JumpClubMediator::showPillars() {
  Node* pillars = child("field.world.pillars");
  const auto heroX = static_cast<float>(_course->getHeroX());
  while (!pillars->getChildren().empty() && pillars->getChildren()[0]->getPosition().x < heroX - 1200)
    pillars->getChildren()[0]->removeFromParent();
  for (;; ++_pillarsShown) {
    const JumpCourse::Pillar pillar = _course->getPillar(_pillarsShown);
    if (static_cast<float>(pillar.x) > heroX + Stage::getWindowSize().width) return;
    const Ref<Node> node = ui::copyOf(child("clone_pillar"), std::to_string(_pillarsShown));
    Node* stone = node->child("stone");
    stone->setContentSize({static_cast<float>(pillar.width), stone->getHeight()});
    node->setPosition(static_cast<float>(pillar.x), 0);
    if (pillar.item) ui::putInto(node->child("item"), IconFactory::createRewardPic(pillar.item, 56));
    pillars->addChild(node);
  }
}

void JumpClubMediator::slideToHero(float seconds) {
  showPillars();
  Node* world = child("field.world");
  const Vec2 place{kJumperScreenX - static_cast<float>(_course->getHeroX()), kPillarTopY};
  world->stopAllActions();
  if (seconds <= 0) return world->setPosition(place);
  world->runAction(act::easeSineInOut(act::moveTo(seconds, place)));
}

// ---- jumping

void JumpClubMediator::onTouchSky(Node*, TouchEventType type) {
  if (!isReadyToJump() || type == TouchEventType::kMoved) return;
  const std::optional<double> held = std::exchange(_heldSeconds, std::nullopt);
  if (type == TouchEventType::kBegan) _heldSeconds = 0;
  showCharge();
  if (type == TouchEventType::kEnded && held) jump(JumpCourse::getLength(*held));
}

void JumpClubMediator::update(float seconds) {
  if (!_heldSeconds) return;
  *_heldSeconds += seconds;
  showCharge();
}

void JumpClubMediator::showCharge() {
  const double held = _heldSeconds.value_or(0);
  const auto share = static_cast<float>(std::min(1.0, held / JumpCourse::kFullChargeSeconds));
  const auto heroX = static_cast<float>(_course->getHeroX());
  _hero->setScale(kJumperScale * (1 + 0.15f * share), kJumperScale * (1 - 0.3f * share));
  Node *charge = child("field.world.charge"), *aim = child("field.world.aim");
  charge->setVisible(_heldSeconds.has_value());
  charge->setPosition(heroX, 160);
  charge->child<Bar>("bar")->setPercent(100 * share);
  aim->setVisible(_heldSeconds && _jumps.size() < JumpCourse::kGuidedJumps);
  aim->setPosition(heroX + static_cast<float>(JumpCourse::getLength(held)), 0);
}

void JumpClubMediator::jump(int length) {
  _isInTheAir = true;
  _jumps.add(length);
  child("txt_hint")->setVisible(_jumps.size() < JumpCourse::kGuidedJumps);
  qelAudio::play("Se_Arcade_Jump");
  _hero->stopAt("run", 4);
  const auto way = static_cast<float>(length);
  const JumpCourse::Landing landing = _course->jump(length);
  _hero->runAction(act::sequence(
      {act::jumpBy(JumpCourse::kFlightSeconds, {way, 0}, 90 + way / 5, 1), act::call(whileAlive([this, landing] {
         if (landing.isSlip) return slip();
         landing.isMiss ? fall() : land(landing);
       }))}));
}

void JumpClubMediator::land(const JumpCourse::Landing& landing) {
  _isInTheAir = false;
  _hero->play("stand", true);
  slideToHero(0.35f);
  if (landing.points == 0) return;
  qelAudio::play(landing.isMiddle || landing.item ? "Se_Arcade_Bonus" : "Se_Arcade_Point");
  setText("txt_score", std::to_string(_course->getScore()));
  GameEffects::bump(child("txt_score"));
  GameEffects::floatText(child("field.world"), _hero->getPosition() + Vec2{0, 150},
                         landing.isMiddle ? Strings::get("MiniJump_Middle", {{"num", landing.points}}) : "+1");
  if (landing.isMiddle) _sparks->show(_hero->getPosition());
  if (!landing.item) return;
  child(StringFormat("field.world.pillars.{}.item", _course->getPillarIndex()))->removeAllChildren();
  MiniGameRules::addAmount(_gathered, landing.item);
  GameEffects::showAmounts(child("gathered"), _gathered);
}

void JumpClubMediator::sink(Callback<void()> then) {
  qelAudio::play("Se_Arcade_Crash");
  _hero->play("hurt1");
  _hero->runAction(act::sequence({act::easeSineIn(act::moveBy(0.5f, {0, -520})), act::call(whileAlive(then))}));
}

void JumpClubMediator::slip() {
  GameEffects::floatText(child("field.world"), _hero->getPosition() + Vec2{0, 150}, Strings::get("MiniJump_Slip"));
  sink([this] {
    _hero->setPosition(static_cast<float>(_course->getHeroX()), 0);
    _hero->play("stand", true);
    _isInTheAir = false;
  });
}

void JumpClubMediator::fall() {
  setRun(Run::kSettling);
  sink([this] { _miniGameSystem->requestClubGameFinish(_game->getId(), Value::map({{"jumps", _jumps}})); });
}
