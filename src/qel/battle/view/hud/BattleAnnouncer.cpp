#include "qel/battle/view/hud/BattleAnnouncer.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/assets/roles/Faces.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/field/BattleRole.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr const char* kCutIn = "cutin";
constexpr float kSweepHeight = 195;
constexpr Color kMine = Color::hex(0x2a7bd0), kRival = Color::hex(0xc8322a);

}  // namespace

Ref<Clip> BattleAnnouncer::playOnce(std::string_view name, Vec2 position, float scale) {
  Ref<Clip> clip = Clip::create(name, kBattleClips);
  clip->setPosition(position);
  clip->setScale(scale);
  clip->removeAtEnd();
  getView()->addChild(clip, 5);
  return clip;
}

void BattleAnnouncer::play(const Ref<Node>& node, float inSeconds, float staySeconds, float outSeconds) {
  const Vec2 place = node->getPosition();
  node->setPosition(place - Vec2{500, 0});
  node->setCascade(true);
  node->runAction(_context->pace(act::sequence(
      {act::easeOut(act::moveTo(inSeconds, place), 3), act::moveBy(staySeconds, {24, 0}),
       act::spawn({act::easeIn(act::moveBy(outSeconds, {500, 0}), 3), act::fadeOut(outSeconds)}), act::removeSelf()})));
}

void BattleAnnouncer::sweep(const std::string& text, Color color, float fontSize, bool isBehindFighters) {
  auto band = make<Node>();
  auto ground = make<Panel>(Size{760, 76});
  ground->setBackgroundColor(color);
  ground->setAnchorPoint({0.5f, 0.5f});
  ground->setOpacity(215);
  ground->setSkew({-18, 0});
  band->addChild(ground);
  band->addChild(BattleTexts::createWord(text, fontSize), 1);
  band->setPosition(0, kSweepHeight);
  _sweep = WeakRef<Node>(band.get());
  if (isBehindFighters)
    _context->get<BattleGroundLayer>()->addBackdrop(band, getView()->convertToWorldSpace(band->getPosition()));
  else
    getView()->addChild(band, 5);
  play(band, 0.25f, 0.7f, 0.25f);
}

void BattleAnnouncer::showReadyGo(int fromFrame) {
  qelAudio::play("Voice_Ready_Se1");
  playOnce("readygo_zhandoureadygo", {0, 100}, 0.7f)->playFrom(fromFrame);
}

void BattleAnnouncer::showTurn(bool isMine) {
  if (getView()->child(kCutIn)) return;
  sweep(Strings::get(isMine ? "Battle_YourTurn" : "Battle_RivalsTurn"), isMine ? kMine : kRival, 36);
}

void BattleAnnouncer::showWave(int index, int count) {
  // New enemies often speak as they come, and the band must not cover their speech bubbles.
  sweep(Strings::get("Battle_Wave", {{"index", index}, {"count", count}}), Color::hex(0x6a3ab0), 40, true);
}

void BattleAnnouncer::showDanger(int level) {
  if (level < 1 || level > 2) return;
  qelAudio::play("Se_Battle_Danger");
  if (level == 1) {
    playOnce("Danger1", {0, 40});
    return;
  }
  Ref<Clip> clip = Clip::create("Danger2", kBattleClips);
  clip->removeAtEnd();
  _context->get<BattleGroundLayer>()->addBackdrop(clip, getView()->convertToWorldSpace({0, 40}));
}

void BattleAnnouncer::showCutIn(const BattleRole& actor, int kind, const std::string& skillName, double seconds) {
  qelAudio::play("Se_Battle_Unique");
  const bool isLeft = actor.isLeft();
  const float side = isLeft ? 1.f : -1.f, height = kind >= 4 ? 380.f : 170.f;
  // Two bands must not lie over each other.
  if (_sweep) _sweep->removeFromParent();
  auto band = make<Node>();
  band->setName(kCutIn);
  band->setCascade(true);
  auto ground = make<Panel>(Size{1700, height});
  ground->setBackgroundColor(isLeft ? Color::hex(0x16408a, 225) : Color::hex(0x7a1a1e, 225));
  ground->setAnchorPoint({0.5f, 0.5f});
  ground->setSkew({0, -4 * side});
  band->addChild(ground);
  for (float edge : {-1.f, 1.f}) {
    auto line = make<Panel>(Size{1700, 6});
    line->setBackgroundColor(Color::hex(0xffe08a));
    line->setAnchorPoint({0.5f, 0.5f});
    line->setPosition(0, edge * height / 2);
    line->setSkew({0, -4 * side});
    band->addChild(line);
  }
  // The portrait's hair rises above the band, and the chest ends with the band.
  const float tall = height * 1.4f;
  auto window = make<Panel>(Size{460, tall});
  window->setClipping(true);
  window->setAnchorPoint({0.5f, 0});
  window->setPosition(-300 * side, -height / 2 + 24);
  if (const std::string picture = getFacePicture(actor.getModel().getModelId(), "angry"); !picture.empty()) {
    const auto portrait = make<Image>(picture);
    const float scale = tall * 1.25f / portrait->getHeight();
    portrait->setScale(scale);
    portrait->setFlipped(!isLeft, false);
    portrait->setAnchorPoint({0.5f, 1});
    portrait->setPosition(230, tall);
    window->addChild(portrait);
  }
  band->addChild(window, 2);
  Ref<Text> name = BattleTexts::createWord(skillName, 44, Color::hex(0xfff2c4));
  name->setPosition(120 * side, 0);
  band->addChild(name, 3);

  const auto whole = static_cast<float>(std::max(0.5, seconds));
  band->setPosition(-1300 * side, 60);
  getView()->addChild(band, 6);
  band->runAction(_context->pace(
      act::sequence({act::easeOut(act::moveTo(whole * 0.2f, {0, 60}), 3), act::moveBy(whole * 0.6f, {40 * side, 0}),
                     act::easeIn(act::moveTo(whole * 0.2f, {1400 * side, 60}), 3), act::removeSelf()})));
}

void BattleAnnouncer::hideCutIn() {
  Node* band = getView()->child(kCutIn);
  if (!band) return;
  band->setName("");
  band->runAction(_context->pace(act::sequence({act::fadeOut(0.06f), act::removeSelf()})));
}

void BattleAnnouncer::showKO() {
  qelAudio::play("Voice_Ko_Se1");
  playOnce("KO_zhandouko", {0, 80});
}

void BattleAnnouncer::showTimeUp() { sweep(Strings::get("Battle_TimeUp"), kRival, 46); }

void BattleAnnouncer::showTotal(Vec2 worldPoint, int64_t amount) {
  Ref<Text> total = BattleTexts::createNumber("zd_zongshanghai", "0", 34);
  total->setPosition(getView()->convertToNodeSpace(worldPoint));
  getView()->addChild(total, 3);
  auto roll = act::tween(0.35f, [amount](Node& node, float part) {
    static_cast<Text&>(node).setString(StringFormat("{}", static_cast<int64_t>(static_cast<double>(amount) * part)));
  });
  total->runAction(_context->pace(act::sequence(
      {roll, act::delay(0.5f), act::spawn({act::moveBy(0.25f, {0, 20}), act::fadeOut(0.25f)}), act::removeSelf()})));
}

void BattleAnnouncer::setRivalFrame(bool isOn) {
  if (_rivalFrame) std::exchange(_rivalFrame, nullptr)->removeFromParent();
  if (!isOn) return;
  const Size window = Stage::getWindowSize();
  _rivalFrame = make<Node>();
  _rivalFrame->setCascade(true);
  for (int width : {22, 14, 7})
    for (int edge = 0; edge < 4; ++edge) {
      const bool isUpright = edge < 2, isFar = edge % 2 == 1;
      const auto thick = static_cast<float>(width);
      auto side = make<Panel>(isUpright ? Size{thick, window.height} : Size{window.width, thick});
      side->setBackgroundColor(Color::hex(0xff2a1e, 70));
      side->setPosition(isUpright && isFar ? window.width / 2 - thick : -window.width / 2,
                        !isUpright && isFar ? window.height / 2 - thick : -window.height / 2);
      _rivalFrame->addChild(side);
    }
  _rivalFrame->runAction(_context->pace(act::repeatForever(
      act::sequence({act::easeSineInOut(act::fadeTo(0.5f, 110)), act::easeSineInOut(act::fadeTo(0.5f, 255))}))));
  Stage::followShape(*_rivalFrame, whileAlive([this] { setRivalFrame(true); }));
  getView()->addChild(_rivalFrame, 0);
}

void BattleAnnouncer::showSpeedLines(bool isMine, double seconds) {
  for (int i = 0; i < 9; ++i) {
    auto line = make<Panel>(Size{static_cast<float>(Random::shared().random(120, 320)), 3});
    line->setBackgroundColor(isMine ? Color::hex(0xbfe2ff, 170) : Color::hex(0xffc4bc, 170));
    const float side = isMine ? 1.f : -1.f;
    line->setPosition(-900 * side, static_cast<float>(Random::shared().random(-170, 200)));
    getView()->addChild(line, 1);
    line->runAction(_context->pace(
        act::sequence({act::delay(0.05f * static_cast<float>(i)),
                       act::moveBy(static_cast<float>(seconds) * 0.6f, {1900 * side, 0}), act::removeSelf()})));
  }
}

void BattleAnnouncer::showAborting() {
  hideAborting();
  Ref<Text> word = BattleTexts::createWord(Strings::get("Battle_Breaking"), 28, Color::hex(0xff9b8a));
  word->setName("aborting");
  word->setPosition(0, 180);
  getView()->addChild(word, 5);
}

void BattleAnnouncer::hideAborting() {
  if (Node* word = getView()->child("aborting")) word->removeFromParent();
}

void BattleAnnouncer::showComboBroken() { playOnce("AbortCombo", {0, 130}); }

void BattleAnnouncer::clear() {
  setRivalFrame(false);
  hideAborting();
}
