#include "qel/battle/view/field/BattleRole.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "foundation/Log.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/field/BattleRoleSkillAction.h"
#include "qel/battle/view/field/BattleShow.h"
#include "qel/battle/view/field/BuffRow.h"
#include "qel/battle/view/field/Landing.h"
#include "qel/battle/view/field/RoleBar.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kFigureScale = 0.58f, kFigureHeight = 250, kFramesPerSecond = 30;
constexpr double kWalkHomeSeconds = 0.2, kRunInSeconds = 0.8;
constexpr float kFallSeconds = 0.6f, kJerk = 6;
constexpr float kTopBarsHeight = 80;
constexpr Color kMine = Color::hex(0x4aa8ff), kRival = Color::hex(0xff5a4e);

struct StatusLook {
  std::string_view status, clip;
  float height;  // as a share of the figure's height
  float scale = 0.7f;
};
constexpr StatusLook kStatusLooks[] = {
    {"DAZED", "stun_fight", 1},
    {"FROZEN", "frozen_fight", 0.5f},
    {"NUMBED", "numb_fight", 0.5f},
    {"SILENT", "silent_fight", 1.1f},
    {"BURNING", "burn_fight", 0.2f, 0.45f},
    {"BLEEDING", "bleed_fight", 0.6f},
    {"POISONED", "poison_fight", 0.5f},
    {"POISON", "poison_fight", 0.5f},
    {"DAMAGE_IMMUNITY", "shield_fight", 0.5f},
};

}  // namespace

BattleRole::BattleRole(BattleViewContext* context, BattleGroundLayer* ground, const NewUnitRecord& unit)
    : _context(context),
      _ground(ground),
      _model(make<BattleRoleModel>(context, unit)),
      _playerId(unit.player),
      _breakCost(unit.breakCost),
      _isMine(unit.player == context->getValue("MainPlayerId").text()),
      _view(make<Node>()),
      _body(make<Node>()) {
  _view->setName(getRoleId());
  _ring = make<Image>("asset/anim/figure/ring.svg");
  _ring->setContentSize({96, 34});
  _ring->setColor(_isMine ? kMine : kRival);
  setInCombo(false);
  _view->addChild(_ring, -3);
  _targetRing = make<Image>("asset/anim/figure/ring.svg");
  _targetRing->setContentSize({130, 46});
  _targetRing->setVisible(false);
  _view->addChild(_targetRing, -2);
  _view->addChild(_body);
  buildFigure();
  _bar = make<RoleBar>(*_model, _isMine ? kMine : kRival,
                       static_cast<RoleBar::Mode>(context->getValue("RoleBarMode").asInt(RoleBar::kAlways)));
  _bar->setName("bar");
  _view->addChild(_bar, 2);
  _buffRow = make<BuffRow>(context, *_model);
  _view->addChild(_buffRow, 2);
  placeBars();
  _home = relPosWithZoneAndOffset(unit.pos[0] * (isTeamFlipped() ? -1 : 1), unit.pos[1], unit.pos[2]);
  placeAt(_home);
  stand();
}

BattleRole::~BattleRole() = default;

void BattleRole::onDispose() {
  stopActing();
  _view->removeFromParent();
  _model->dispose();
  DisposableObject::onDispose();
}

float BattleRole::getFigureScale(const Value& model) {
  return kFigureScale * static_cast<float>(model["Zoom"].asNumber(1));
}

void BattleRole::buildFigure() {
  if (_figure) _figure->removeFromParent();
  const Value& config = _model->getModelConfig();
  if (config.isNothing())
    logWarning("no \"BattleModel\" record \"{}\": {} fights as a stand-in", _model->getModelId(), getRoleId());
  _figure = RoleFactory::createSkeleton(_model->getModelId(), kBattleFigures);
  _figure->addEventHandler([this](const SkeletonEvent& event) { onSkillEvent(event); });
  _zoom = getFigureScale(config);
  _height = kFigureHeight * _zoom;
  _body->addChild(_figure);
  _body->setScale(isLeft() ? _zoom : -_zoom, _zoom);
}

// The bars are close to the head, or they would seem to belong to the fighter behind.
void BattleRole::placeBars() {
  _bar->setPosition(0, _height + 2);
  _buffRow->setPosition(-RoleBar::kWidth / 2, _height + 26);
}

bool BattleRole::isTeamFlipped() const {
  const Value& isTeamA = _context->getValue("IsTeamAView");
  return !isTeamA.isNothing() && !isTeamA.isOn();
}

Vec2 BattleRole::relPosWithZoneAndOffset(double zone, double x, double y) const {
  return _ground->relPosWithZoneAndOffset(zone, x, y);
}

void BattleRole::placeAt(Vec2 relPosition) {
  _position = relPosition;
  const CoordMapper::ViewPoint point = _ground->toView(relPosition);
  _view->setPosition(point.x, point.y);
  _view->setScale(point.scale);
  // A fighter who acts is drawn in front of the one onto whose place they step.
  const int depth = _isInFront ? 0 : isActing() - static_cast<int>(point.depth);
  if (depth != std::exchange(_depth, depth)) _view->setZOrder(depth);
  placeBubble();
}

void BattleRole::setInFront(bool isInFront) {
  _isInFront = isInFront;
  placeAt(_position);
}

void BattleRole::setInCombo(bool isInCombo) {
  _isInCombo = isInCombo;
  showRing();
}

// The ring of a fighter who acts is larger and brighter.
void BattleRole::showRing() {
  _ring->setOpacity(_isInCombo || isActing() ? 255 : 170);
  _ring->setScale(isActing() ? 1.35f : 1);
  _ring->setBrightness(isActing() ? 1.5f : 1);
}

Vec2 BattleRole::getHeadPosition() const { return _view->getPosition() + Vec2{0, _height * _view->getScaleY()}; }
Vec2 BattleRole::getChestPosition() const {
  return _view->getPosition() + Vec2{0, _height * 0.55f * _view->getScaleY()};
}

bool BattleRole::hitTest(Vec2 worldPoint) const {
  const Vec2 point = _view->convertToNodeSpace(worldPoint);
  return std::abs(point.x) < 44 && point.y > -16 && point.y < _height + 16;
}

void BattleRole::play(const std::string& animation, bool loop, int fromFrame) {
  // A leading "-" turns the figure around for this animation. After a ":" stands the "SkillAnima" record that has its
  // hits and sounds.
  const bool isTurned = animation.starts_with('-');
  _isTurned = isTurned;
  applySize();
  const std::string_view clip = std::string_view(animation).substr(isTurned ? 1 : 0);
  const BattleRoleSkillAction* skill = isActing() ? _context->getSkillAction(_acting) : nullptr;
  if (skill)
    RoleFactory::bindSkillTimeline(clip, _model->getModelConfig(), _figure.get(),
                                   {skill->skillType, skill->skillId, skill->actionName});
  _figure->play(clip.substr(0, clip.find(':')), loop, fromFrame);
}

void BattleRole::onSkillEvent(const SkeletonEvent& event) {
  if (event.name.starts_with("sound")) qelAudio::play(event.text);
  const BattleRoleSkillAction* skill = isActing() ? _context->getSkillAction(_acting) : nullptr;
  if (!skill || !event.name.starts_with("hit")) return;
  for (const auto& [roleId, flags] : skill->getTargets())
    if (const BattleRole* target = _ground->getRoleObject(roleId); target && target->isMine() != isMine())
      _ground->playClip("slash_fight", target->getChestPosition(), 0.5f);
}

void BattleRole::applySize() {
  const float size = _zoom * (1 + _resize);
  _body->setScale(isLeft() != _isTurned ? size : -size, size);
}

void BattleRole::stand() { play("stand", true); }

void BattleRole::stopActing() {
  if (Ref<BaseBehaviorNode> running = std::exchange(_behavior, nullptr)) running->abort();
  _move = {};
  _state = {};
  _acting = 0;
  showRing();
}

void BattleRole::perform(int act, const Value& animation) {
  if (_isDown || _isLeaving) return;
  stopActing();
  _acting = act ? act : -1;
  showRing();
  _behavior = _ground->getBehaviorFactory().createAction(animation);
  if (!_behavior) return;
  // The skill run may be over when its animation ends, or another one may have begun, so its id is compared.
  _behavior->run(this, [this, act = _acting](BehaviorResult) {
    if (isDisposed() || _acting != act) return;
    if (act < 0)
      walkHome();
    else
      stand();
  });
}

void BattleRole::endSkill(int act) {
  if (_acting == act && !_isDown && !_isLeaving) walkHome();
}

void BattleRole::walkHome() {
  stopActing();
  if (_position == _home) return stand();
  moveWithDuration(_home, kWalkHomeSeconds, "run", [this] { stand(); });
}

void BattleRole::moveWithDuration(Vec2 position, double seconds, const std::string& animation, Callback<void()> done) {
  _state = {};
  _move = {_position, position, static_cast<float>(seconds), 0, std::move(done)};
  if (seconds > 0 && !(position == _position)) {
    play(animation.empty() ? "run" : animation, true);
    if (auto* show = _context->get<BattleShow>(); show && isActing()) show->onActorMoves(_acting);
  } else {
    placeAt(position);
    std::exchange(_move, {}).done();
  }
}

void BattleRole::switchState(const std::string& name, const Value& record, bool /*always*/, Callback<void()> done) {
  const int from = record["start"].asInt32();
  // The "SkillAnima" record that has the hits and sounds, if the skill names one. `play` wants it after a ":".
  const std::string events = record["specialEvts"].asText();
  play(events.empty() ? name : name + ":" + events, record["loop"].isOn(), from);
  const int frames = _figure->getFrameCount(_figure->getAnimation());
  const double seconds =
      record.has("dur") ? record["dur"].asNumber() / 1000 : std::max(0, frames - from) / kFramesPerSecond;
  _state = {static_cast<float>(seconds), std::move(done)};
}

void BattleRole::showHurt(bool isStrong) {
  _flash = 1;
  _jerk = kJerk;
  if (isActing() || _isDown || _isLeaving || _move.done) return;
  switchState(isStrong ? "hurt2" : "hurt1", {}, true, [this] { stand(); });
}

void BattleRole::changeFigure(const UnitDescription& unit) {
  _model->setUnit(unit);
  _flash = 2;
  buildFigure();
  placeBars();
  stand();
}

void BattleRole::die(bool isReviving) {
  stopActing();
  hideBubble();
  _isDown = true;
  _willGetUp = isReviving;
  play("down", false);
  _bar->setVisible(false);
  _buffRow->setVisible(false);
  _targetRing->setVisible(false);
  if (!isReviving) _fade = kFallSeconds;
}

void BattleRole::revive() {
  _isDown = false;
  _fade = 0;
  _view->setColorTransform({1, 1, 1, 1});
  _bar->setVisible(true);
  _buffRow->setVisible(true);
  showTargetMarks();
  switchState("getup", {}, true, [this] { stand(); });
}

void BattleRole::runIn(double seconds) {
  placeAt(_home + Vec2{isLeft() ? -1.f : 1.f, 0});
  moveWithDuration(_home, seconds > 0 ? seconds : kRunInSeconds, "run", [this] { stand(); });
}

void BattleRole::land() { playLanding(_view.get(), _body.get()); }

void BattleRole::runOff(double seconds) {
  stopActing();
  hideBubble();
  _isLeaving = true;
  const float way = isLeft() ? -1.4f : 1.4f;
  moveWithDuration({way, _position.y}, seconds > 0 ? seconds : kRunInSeconds, "-run", [this] { _fade = 0.01f; });
}

void BattleRole::cheer() {
  if (_isDown || _isLeaving) return;
  stopActing();
  placeAt(_home);
  play("win", true);
}

bool BattleRole::canSpeak() const { return !isDisposed() && !_isDown && !_isLeaving && !_context->isBattleFinished(); }

bool BattleRole::isSpeaking() const { return _bubble && _bubble->getParent(); }

void BattleRole::showBubble(const std::string& textKey) {
  hideBubble();
  auto bubble = make<Panel>(Size{240, 80});
  bubble->setName("bubble");
  bubble->setPicture("bg_bubble.png");
  bubble->setAnchorPoint({0.15f, 0});  // the tip of the bubble's tail
  auto text = make<Text>(Strings::get(textKey), 20);
  text->setTextColor(Color::hex(0x232e3f));
  text->setTextArea({208, 0});
  bubble->setContentSize({240, text->getHeight() + 44});
  text->setAnchorPoint({0, 0});
  text->setPosition(16, 28);
  bubble->addChild(text);
  _ground->addEffect(bubble, getHeadPosition());
  _bubble = bubble;
  placeBubble();
}

// The bubble moves with the speaker, and stays below the bars at the top of the screen.
void BattleRole::placeBubble() {
  if (!isSpeaking()) return;
  const float top = _bubble->getParent()->convertToNodeSpace({0, Stage::getWindowSize().height - kTopBarsHeight}).y;
  const Vec2 head = getHeadPosition();
  _bubble->setPosition(head.x, std::min(head.y + 20, top - _bubble->getHeight()));
}

void BattleRole::hideBubble() {
  if (Ref<Node> bubble = std::exchange(_bubble, nullptr)) bubble->removeFromParent();
}

void BattleRole::refreshBuffs() {
  _resize = static_cast<float>(_model->getResizeScale());
  applySize();
  for (const StatusLook& look : kStatusLooks) {
    Ref<Clip>& clip = _statusClips[std::string(look.status)];
    const bool isOn = _model->hasBuffStatus(look.status);
    if (isOn && !clip) {
      clip = Clip::create(look.clip, kBattleClips);
      clip->setPosition(0, _height * look.height);
      clip->setScale(look.scale);
      _view->addChild(clip, 1);
    } else if (!isOn && clip) {
      clip->removeFromParent();
      clip = nullptr;
    }
  }
  const bool isFrozen = _model->hasBuffStatus("FROZEN");
  _figure->setSpeed(isFrozen ? 0 : 1);
  _figure->setColor(isFrozen ? Color::hex(0x9ad4ff) : Color());

  _buffRow->refresh(_ground->getLogicTime());
}

void BattleRole::showTargetCircle(bool isRival) {
  (isRival ? _isRivalTarget : _isTarget) = true;
  showTargetMarks();
}

void BattleRole::hideTargetCircle(bool isRival) {
  (isRival ? _isRivalTarget : _isTarget) = false;
  showTargetMarks();
}

void BattleRole::activateNums(int act) {
  _aimedBy.push_back(act);
  showTargetMarks();
}

void BattleRole::subActivateNums(int act) {
  std::erase(_aimedBy, act);
  showTargetMarks();
}

void BattleRole::showTargetMarks() {
  const bool isAimedAt = !_aimedBy.empty();
  _targetRing->setVisible(!_isDown && (isAimedAt || _isTarget || _isRivalTarget));
  _targetRing->setColor(isAimedAt ? Color::hex(0xff2d2d) : Color::hex(0xffd23a));
}

void BattleRole::advance(float seconds) {
  Ref<BattleRole> keep(this);
  if (_move.done) {
    _move.passed += seconds;
    const float part = std::min(1.f, _move.passed / _move.duration);
    placeAt(_move.from + (_move.to - _move.from) * part);
    if (part >= 1) std::exchange(_move, {}).done();
  }
  if (_state.done && (_state.left -= seconds) <= 0) std::exchange(_state, {}).done();
  if (isDisposed()) return;
  _bar->setWanted(_isTarget || !_aimedBy.empty());
  _bar->advance(seconds);
  _buffRow->showTime(_ground->getLogicTime());
  applyTone();
  if (_flash > 0) _flash = std::max(0.f, _flash - seconds * 6);
  if (_jerk > 0) _jerk = std::max(0.f, _jerk - seconds * 40);
  if (_fade > 0 && (_fade -= seconds) <= 0) _ground->removeRole(std::string(getRoleId()));
}

void BattleRole::applyTone() {
  _body->setPosition(isLeft() ? -_jerk : _jerk, 0);
  _body->setBrightness(1 + _flash);
  if (_fade > 0) _view->setColorTransform({1, 1, 1, std::min(1.f, _fade / kFallSeconds * 1.5f)});
}
