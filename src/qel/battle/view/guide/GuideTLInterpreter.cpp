#include "qel/battle/view/guide/GuideTLInterpreter.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/files/UserDefaults.h"
#include "engine/net/HttpClient.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Video.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "host/App.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/text/ReadingTime.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/battle/view/cards/BattleOrders.h"
#include "qel/battle/view/cards/EnergyBar.h"
#include "qel/battle/view/field/BattleGroundEnvironment.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/guide/SoundPopup.h"
#include "qel/battle/view/guide/StageGuide.h"
#include "qel/battle/view/hud/BattleAnnouncer.h"
#include "qel/battle/view/hud/BattleMenu.h"
#include "qel/battle/view/training/BattleTrainingLayer.h"
#include "qel/utils/Story.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr float kAimDarkness = 128, kModeDarkness = 125;
constexpr double kTapFromMs = 2000, kShowMs = 3000, kSoundMs = 10000, kZoomSeconds = 0.3;
constexpr Size kFigure{100, 130};
constexpr float kHole = 200;
constexpr int kPulseTag = 123;
constexpr GuidePoint kOverHead{0, 140};
constexpr const char *kStoryMusic = "Mus_Story_1", *kSoundFlag = "knowsOfSound";

Rect boxAround(Vec2 center, Size size) {
  return {center.x - size.width / 2, center.y - size.height / 2, size.width, size.height};
}

// Returns an empty box if the player can't see the node.
Rect boxOf(const Node* node) { return node && node->isShown() ? node->getWorldBox() : Rect(); }

Vec2 toVec(GuidePoint point) { return {static_cast<float>(point.x), static_cast<float>(point.y)}; }

void sendPoint(const std::string& point) {
  if (!point.empty()) StatisticSystem::send({{"type", "guideflow"}, {"point", point}});
}

}  // namespace

GuideTLInterpreter::GuideTLInterpreter(BattleViewContext* context)
    : TLInterpreter(context),
      _screen(context->get<BattleMainMediator>()),
      _ground(context->get<BattleGroundLayer>()),
      _opLayer(context->get<BattleOpLayer>()) {
  if (auto* guide = _screen->getSceneData().viewData["guide"].asObject<GuideBattleLogic>())
    if (auto* stageGuide = dynamic_cast<StageGuide*>(&guide->getProgram())) stageGuide->setViewContext(context);
  context->addEventListener(EVT_BATTLE_WILL_FINISH, {this, &GuideTLInterpreter::closeAll});
}

void GuideTLInterpreter::onDispose() {
  closeAll();
  TLInterpreter::onDispose();
}

std::span<const TLInterpreter::Handler> GuideTLInterpreter::getHandlers() const {
  // In a replay, there is nobody to be guided.
  if (_screen->getSceneData().isReplay()) return {};
  using Self = GuideTLInterpreter;
  static constexpr Handler kHandlers[] = {
      on<&Self::startGuide>(),
      on<&Self::guideCombo>(),
      on<&Self::showMode>(),
      onEvent<&Self::popSoundView>("PopSoundView"),
      onEvent<&Self::playVideo>("PlayVideo"),
      onEvent<&Self::startStory>("StartStory"),
      onEvent<&Self::enterLogin>("EnterLogin"),
      onEvent<&Self::lockCard>("LockCard"),
      onEvent<&Self::unlockCard>("UnLockCard"),
      onEvent<&Self::useHeroCard>("UseHCard"),
      onEvent<&Self::hideHeroCards>("HideHCards"),
      onEvent<&Self::setTimeScale>("TimeScale"),
      onEvent<&Self::pauseTime>("PauseTime"),
      onEvent<&Self::resumeTime>("ResumeTime"),
      onEvent<&Self::resetTime>("ResetTime"),
      onEvent<&Self::changeEnvironment>("ChangeEnvironment"),
      onEvent<&Self::playMusic>("PlayMusic"),
      onEvent<&Self::setTouchEnabled>("TouchEnabled"),
      onEvent<&Self::keepPrologue>("Prologue"),
      onEvent<&Self::hideEnemyEnergyBar>("HideEmeryEnergyBar"),
      onEvent<&Self::zoomToDuel>("1v1Scene"),
      onEvent<&Self::resetCamera>("ResumeCarmera"),
      onEvent<&Self::vibrate>("Vibrate"),
      onEvent<&Self::showOpSequence>("ShowOpSeq"),
      onEvent<&Self::hideOpSequence>("HideOpSeq"),
      onEvent<&Self::expectOperation>("ExpectOp"),
      onEvent<&Self::completeOperation>("OPDone"),
      onEvent<&Self::missOperation>("OPFailed"),
      onEvent<&Self::showGuideDetail>("ShowGuideDetail"),
  };
  return kHandlers;
}

// ---- what is on show

std::string GuideTLInterpreter::pauseBattle() {
  std::string pause = StringFormat("guide{}", ++_lastPause);
  _screen->pause(pause);
  return pause;
}

int GuideTLInterpreter::open(const Ref<GuideOverlay>& overlay, bool isPausing) {
  _displays[++_lastDisplay] = {overlay, isPausing ? pauseBattle() : ""};
  _screen->getView()->addChild(overlay, GuideOverlay::kOrder);
  _screen->dispatch(Event(EVT_HIDE_TIP));
  showAnnouncements();
  return _lastDisplay;
}

int GuideTLInterpreter::openLesson(const Ref<GuideOverlay>& overlay, bool isPausing) {
  const Node* button = _screen->getView()->child("right.btn_pause");
  if (button->isShown() && _screen->getBattleMenu().isPauseEnabled()) {
    const Ref<Node> lit = ui::copyOf(button, "btn_lit_pause");
    ui::onTap(*_screen, lit.get(), [this] { _screen->onPause(); });
    overlay->addChild(lit, 1);
    const auto place = [button, lit = lit.get()] { lit->setPosition(button->getWorldBox().middle()); };
    place();
    Stage::followShape(*lit, place);
  }
  return open(overlay, isPausing);
}

bool GuideTLInterpreter::close(int display) {
  const auto found = _displays.find(display);
  if (found == _displays.end()) return false;
  const Display closed = std::move(found->second);
  _displays.erase(found);
  closed.overlay->removeFromParent();
  closed.onClosed();
  if (!closed.pause.empty()) _screen->resume(closed.pause);
  showAnnouncements();
  return true;
}

// While a guide pauses the battle, announcements such as "Your turn" would stand still over what it points at. Fighters
// are silent during each display, since their words would lie beneath the guide's.
void GuideTLInterpreter::showAnnouncements() {
  const bool isPausing =
      std::ranges::any_of(_displays, [](const auto& display) { return !display.second.pause.empty(); });
  _screen->getAnnouncer().setVisible(!isPausing);
  _ground->getTalk().setHushed(!_displays.empty());
}

void GuideTLInterpreter::closeAfter(int display, double ms) {
  delayCallByTime(ms, _screen->whileAlive([this, display] { close(display); }));
}

void GuideTLInterpreter::closeAll() {
  while (!_displays.empty()) close(_displays.begin()->first);
}

// ---- highlights

GuideTLInterpreter::Target GuideTLInterpreter::findTarget(const StartGuideRecord& record) {
  if (record.style == "card") return findCard(record);
  if (record.style == "unique") return findUnique(record);
  if (record.style == "hero") return findHero(record, record.offset, true);
  if (record.style == "anger") return findHero(record, kOverHead, false);
  if (record.style == "autoBtn") return findAutoButton();
  return {};
}

GuideTLInterpreter::Target GuideTLInterpreter::findCard(const StartGuideRecord& record) {
  const std::string roleId = findRoleOf(record.hero);
  const auto findCard = [this, roleId, index = record.cardIndex]() -> SkillCardWidget* {
    const RolePlusWidget* role = _opLayer->getRoleList()->getRoleWidget(roleId);
    return role ? role->getCard(index) : nullptr;
  };
  if (!findCard()) return {};
  Target target;
  target.box = [findCard, offset = toVec(record.offset)] {
    const SkillCardWidget* card = findCard();
    Rect box = boxOf(card ? card->getView() : nullptr);
    box.x += offset.x;
    box.y += offset.y;
    return box;
  };
  if (record.mode == "battle") {
    target.onDone = [this, roleId, findCard] {
      if (SkillCardWidget* card = findCard()) _opLayer->getRoleList()->getRoleWidget(roleId)->callSkillEvent(*card);
    };
  } else {
    target.onDone = [this, box = target.box] {
      const Rect at = box();
      Ref<Clip> feedback = Clip::create("dianjikapaidh_dianjikapaifankui");
      feedback->removeAtEnd();
      _screen->addGroundEffect(feedback, at.middle());
      _screen->setTimeScale(1);
    };
  }
  return target;
}

GuideTLInterpreter::Target GuideTLInterpreter::findUnique(const StartGuideRecord& record) {
  const auto findWidget = [this, roleId = findRoleOf(record.hero)] {
    return _opLayer->getRoleList()->getRoleWidget(roleId);
  };
  if (!findWidget()) return {};
  Target target;
  target.isSwipe = true;
  target.box = [findWidget] {
    const RolePlusWidget* widget = findWidget();
    return boxOf(widget ? widget->getView() : nullptr);
  };
  if (record.isGuideBattle) {
    target.onDone = [this] { _screen->setTimeScale(1); };
  } else {
    target.onDone = [findWidget] {
      if (RolePlusWidget* widget = findWidget()) widget->callUniqueEvent();
    };
  }
  return target;
}

std::string GuideTLInterpreter::findRoleOf(const std::string& hero) const {
  std::string roleId;
  _opLayer->getRoleList()->visitPlusWidget([&](RolePlusWidget& role) {
    if (roleId.empty() && role.getDataModel().getProtoId() == hero) roleId = role.getRoleId();
  });
  return roleId;
}

GuideTLInterpreter::Target GuideTLInterpreter::findHero(const StartGuideRecord& record, GuidePoint offset,
                                                        bool isTapped) {
  const auto findRole = [this, cell = record.cell] { return _ground->getRoleByCellId(cell); };
  if (!findRole()) return {};
  Target target;
  target.box = [findRole, offset = toVec(offset)] {
    const BattleRole* role = findRole();
    if (!role || role->isDown()) return Rect();
    return boxAround(role->getView()->convertToWorldSpace({0, 0}) + offset, kFigure);
  };
  target.role = WeakRef<BattleRole>(findRole());
  if (isTapped) {
    target.onDone = [this, findRole] {
      if (BattleRole* role = findRole()) _screen->getContext()->get<BattleOrders>()->tapRole(*role);
    };
  }
  return target;
}

GuideTLInterpreter::Target GuideTLInterpreter::findAutoButton() {
  const auto box = [this] { return boxOf(_screen->getView()->child("left.btn_auto")); };
  return {.box = box, .onDone = [this] { _screen->setMainPlayerIsAuto(!_screen->isAuto()); }};
}

void GuideTLInterpreter::startGuide(const StartGuideRecord& record) {
  if (!record.sound.empty()) qelAudio::play(record.sound);
  const Target target = findTarget(record);
  if (!target.box || target.box().width <= 0) return;
  if (target.role) target.role->setInFront(true);
  GuideSpeech speech = record.speech;
  if (speech.text.empty()) {
    speech.text = record.popText;
    if (!speech.textOffset) speech.textOffset = GuidePoint();
  }
  const auto widget = make<BattleGuideWidget>(BattleGuideWidget::Options{.target = target.box,
                                                                         .speech = speech,
                                                                         .holeScale = record.maskNodeScale,
                                                                         .duration = record.duration,
                                                                         .swipe = target.isSwipe ? _swipe : nullptr});
  const int display = openLesson(widget, record.pause);
  _displays[display].onClosed = [role = target.role] {
    if (role) role->setInFront(false);
  };
  widget->onEnd = [this, display, onDone = target.onDone, point = record.statisticPoint](bool isDone) {
    close(display);
    if (!isDone) return;
    onDone();
    sendPoint(point);
  };
}

void GuideTLInterpreter::guideCombo(const GuideComboRecord& record) {
  if (record.cell == 0) throw std::invalid_argument("args.cell must not be nil!");
  if (!record.sound.empty()) qelAudio::play(record.sound);
  if (record.duration <= 0) return;
  const auto overlay = make<GuideOverlay>(record.mask ? kAimDarkness : 0);
  // The fighter of the cell may be away from it, at an enemy.
  const BattleRole* fighter = _ground->getRoleByCellId(record.cell);
  const Vec2 center =
      toVec(record.offset) + (fighter && !fighter->isDown() ? fighter->getView()->convertToWorldSpace({0, 0})
                                                            : _ground->getCellWorldPosition(record.cell));
  const float hole = kHole * static_cast<float>(record.maskScale);
  if (record.mask) overlay->setHole(center, {hole, hole});
  overlay->put(Clip::create("circle_miaozhun"), center);
  overlay->speak(record.speech);
  closeAfter(openLesson(overlay, record.pause), record.duration);
}

void GuideTLInterpreter::showMode(const ShowModeRecord& record) {
  const Node* target = _screen->getView()->child(record.style == "energy" ? "middle.energy" : "middle.role_list.frame");
  const Rect box = target->getWorldBox();
  // The offset counts twice, as the pictures that go with it expect.
  const Vec2 offset = toVec(record.offset), center = box.middle() + offset + offset;
  const auto overlay = make<GuideOverlay>(kModeDarkness);
  overlay->setHole(center, {box.width * 1.1f, std::max(90.f, box.height * 1.2f)}, record.maskRes);
  if (!record.effectRes.empty()) overlay->put(Clip::create(record.effectRes), center);
  if (!record.sound.empty()) qelAudio::play(record.sound);
  if (record.style == "card") overlay->speak(record.speech);

  const int display = openLesson(overlay, true);
  if (record.energyEffect) _displays[display].onClosed = glowOnEnergyCosts();
  closeAfter(display, std::max(kShowMs, 1000.0 * countSecondsToRead(record.speech.text)));
  delayCallByTime(kTapFromMs, _screen->whileAlive([this, display, target] {
    if (!_displays.count(display)) return;
    // The tap that closes the display also counts as a tap on the target, if it is there.
    _displays[display].overlay->began = [this, display, target](Vec2 point) {
      return close(display) && !target->getWorldBox().contains(point);
    };
  }));
}

Callback<void()> GuideTLInterpreter::glowOnEnergyCosts() const {
  struct Glow {
    Ref<Node> badge, clip;
    float scale;
  };
  std::vector<Glow> glows;
  _opLayer->getRoleList()->visitCards([&](Node*, SkillCardWidget* card, int) {
    if (!card) return;
    Node* badge = card->getView()->child("main.energyNode");
    Ref<Clip> clip = Clip::create("saoguang_yindaoguangquan");
    clip->setScale(0.6f);
    clip->setPosition(badge->getWidth() / 2, badge->getHeight() / 2);
    badge->addChild(clip, 1);
    glows.push_back({Ref<Node>(badge), clip, badge->getScaleX()});
    badge->runAction(act::repeatForever(ScaleAction(badge))->tagWith(kPulseTag));
  });
  return [glows] {
    for (const Glow& glow : glows) {
      glow.badge->stopActionByTag(kPulseTag);
      glow.badge->setScale(glow.scale);
      glow.clip->removeFromParent();
    }
  };
}

void GuideTLInterpreter::popSoundView(const Value&) {
  // The player has seen the popup in an earlier battle.
  if (UserDefaults::getFlag(kSoundFlag)) return;
  const auto popup = make<SoundPopup>();
  const int display = openLesson(popup, true);
  popup->onConfirm = _screen->whileAlive([this, display] {
    if (!close(display)) return;
    UserDefaults::setFlag(kSoundFlag, true);
    sendPoint("guide_1_1_sound_view");
  });
  delayCallByTime(kSoundMs, popup->onConfirm);
}

// ---- films, stories, the end of the prologue

void GuideTLInterpreter::playVideo(const Value& data) {
  const auto overlay = make<GuideOverlay>(255);
  const Size window = overlay->getContentSize();
  const float scale = std::min(window.width / 1920, window.height / 1080);
  const auto video = make<Video>(Size{1920 * scale, 1080 * scale});
  video->setAnchorPoint({0.5f, 0.5f});
  overlay->put(video, {window.width / 2, window.height / 2});
  const int display = open(overlay, true);
  video->play(data["fileName"].text(), _screen->whileAlive([this, display, isLast = data["enterLogin"].asFlag()] {
    close(display);
    if (isLast) leavePrologue();
  }));
}

void GuideTLInterpreter::startStory(const Value& data) {
  const bool isLast = data["enterLogin"].asFlag();
  const std::string pause = data["pause"].asFlag() ? pauseBattle() : "";
  if (!data["noMusic"].asFlag()) _screen->pushMusic(kStoryMusic);
  playStory(*_screen, data["story"].text(), _screen->whileAlive([=, this, speed = data["timeScale"].asNumber(0.9)] {
    if (!pause.empty())
      _screen->resume(pause);
    else
      _screen->setTimeScale(speed);
    _screen->popMusic();
    if (!isLast) return;
    sendPoint("battle_guide_end");
    leavePrologue();
  }));
}

void GuideTLInterpreter::enterLogin(const Value&) {
  if (const std::string root = GameConfigs::get("webApiRoot").asText(); !root.empty()) {
    const Value params = Value::map({{"customData", "true"}, {"deviceId", app::getDevice()->getDeviceInfo().deviceId}});
    HttpClient::send({.url = root, .postBody = "opCode=110004&params=" + writeJson(params)});
  }
  leavePrologue();
}

void GuideTLInterpreter::leavePrologue() {
  UserDefaults::setFlag("prologue", true);
  _screen->finishBattle();
  _screen->dispatch(SceneEvent(EVT_SWITCH_SCENE, "launchScene"));
}

// ---- the battle

void GuideTLInterpreter::lockCard(const Value& data) { _opLayer->addCardLockById(data["hero"].asText()); }
void GuideTLInterpreter::unlockCard(const Value& data) { _opLayer->removeCardLockById(data["hero"].asText()); }

void GuideTLInterpreter::useHeroCard(const Value& data) {
  for (int idx = 1; idx <= 2; ++idx) {
    HeroCardWidget* card = _opLayer->getCardAtIndex(idx);
    const Value& hero = data["hero"];
    if (!card || (hero.isText() ? card->getProtoId() != hero.text() : hero.asInt() != idx)) continue;
    return card->onFindCellToSpawn(static_cast<int>(std::abs(data["cell"].asInt())));
  }
}

void GuideTLInterpreter::hideHeroCards(const Value&) { _opLayer->hideHeroCards(); }

void GuideTLInterpreter::setTimeScale(const Value& data) { _screen->setTimeScale(data["timeScale"].asNumber(1)); }
void GuideTLInterpreter::pauseTime(const Value&) { _screen->pauseCountDown(); }
void GuideTLInterpreter::resumeTime(const Value&) { _screen->resumeCountDown(); }
void GuideTLInterpreter::resetTime(const Value& data) { _screen->resetCountDown(data["time"].asNumber()); }
void GuideTLInterpreter::changeEnvironment(const Value& data) {
  getContext().get<BattleGroundEnvironment>()->respondExternalEvent(data["event"].text());
}

void GuideTLInterpreter::playMusic(const Value& data) { qelAudio::play(data["music"].text()); }

void GuideTLInterpreter::setTouchEnabled(const Value& isEnabled) {
  _opLayer->setTouchEnabled(isEnabled.asFlag());
  _ground->setTouchEnabled(isEnabled.asFlag());
  // Cards must not offer to break a combo while a tap on them does nothing.
  getContext().setValue("BreakDisabled", !isEnabled.asFlag());
}

void GuideTLInterpreter::keepPrologue(const Value& data) {
  getContext().setValue("Prologue", data);
  _screen->getView()->setVisible(true);
}

void GuideTLInterpreter::hideEnemyEnergyBar(const Value&) {
  if (Node* bar = _opLayer->getOtherEnergyBar()) bar->setVisible(false);
}

void GuideTLInterpreter::zoomToDuel(const Value&) { _screen->zoomCamera(1.2f, kZoomSeconds); }
void GuideTLInterpreter::resetCamera(const Value&) { _screen->zoomCamera(1); }

void GuideTLInterpreter::vibrate(const Value& data) {
  app::getDevice()->vibrate(static_cast<float>(data["duration"].asNumber()));
}

// ---- lessons

void GuideTLInterpreter::showOpSequence(const Value& data) {
  if (auto* layer = getContext().get<BattleTrainingLayer>())
    layer->displayOpSequence(data["ops"], data["desc"].asText());
}

void GuideTLInterpreter::hideOpSequence(const Value&) {
  if (auto* layer = getContext().get<BattleTrainingLayer>()) layer->hideOpSequence();
}

void GuideTLInterpreter::expectOperation(const Value& data) {
  if (auto* layer = getContext().get<BattleTrainingLayer>()) layer->expectOperation(data);
}

void GuideTLInterpreter::completeOperation(const Value& data) {
  if (auto* layer = getContext().get<BattleTrainingLayer>()) layer->completeOperation(data["id"].asText());
}

void GuideTLInterpreter::missOperation(const Value& data) {
  if (auto* layer = getContext().get<BattleTrainingLayer>())
    layer->missOperation(data["id"].asText(), data["what"].text());
}

void GuideTLInterpreter::showGuideDetail(const Value&) { _screen->onGuide(); }
