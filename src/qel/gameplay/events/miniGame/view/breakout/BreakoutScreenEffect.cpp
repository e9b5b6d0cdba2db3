#include "qel/gameplay/events/miniGame/view/breakout/BreakoutScreenEffect.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"
#include "qel/utils/qelAudio.h"

namespace {

struct ClipEffect {
  std::string_view name, clip;
  // The sounds, and the frames at which they begin.
  std::vector<std::pair<int, const char*>> sounds;
};
const ClipEffect BattleMCEffectConfigs[] = {
    {"AbortCombo", "daduandh_daduanchenggong", {}},
    {"Danger", "qiangdidh_qiangdilaixi", {{1, "Se_warning_se1"}}},
    {"KO", "KO_zhandouko", {{3, "Voice_Ko_Se1"}}},
    {"ReadyGo", "readygo_zhandoureadygo", {{5, "Voice_Ready_Se1"}, {29, "Se_Go_Se1"}}},
};
constexpr const char* animMap[] = {"dhbb_bishajitexie", "dhgg_bishajitexie", "dhrr_bishajitexie"};

}  // namespace

void BreakoutScreenEffect::showPortraitEffect(const std::string& portrait, std::optional<Vec2> anchor,
                                              std::string_view skillName, int key) {
  const Ref<Clip> closeUp = Clip::create(animMap[std::clamp(key, 1, 3) - 1]);
  closeUp->setPosition(0, 100);
  closeUp->setScale(-0.5f, 0.5f);
  const auto picture = make<Image>();
  if (!picture->setPicture(portrait)) picture->setPicture("asset/heros/Model_H001/portraitpic_Model_H001.png");
  closeUp->putInSlot("skill.model", picture);
  if (anchor) picture->setAnchorPoint(*anchor);
  picture->setPosition(0, -100);
  picture->setScale(1.1f);
  const auto name = make<Text>(skillName, 96);
  name->setFont("primary");
  name->setLook({.outline = TextLook::Outline{Color::hex(0x1b2440), 6}});
  name->setScale(-1, 1);
  closeUp->putInSlot("skill.desc.name", name);
  closeUp->removeAtEnd();
  getView()->addChild(closeUp);
  BreakoutActor::playSound("se_ty_bisha_1", 1);
}

void BreakoutScreenEffect::perilous(bool show, float speed) {
  if (!_glow) {
    _glow = Clip::create("hongguangdh_daxuetiao");
    _glow->setName("Perilous");
    _glow->setPosition(getMiddle());
    _glow->setScale(getView()->getWidth() / 1386, getView()->getHeight() / 852);
    _glow->setVisible(false);
    getView()->addChild(_glow);
  }
  if (show && !_glow->isVisible()) _glow->playFrom(1);
  _glow->setVisible(show);
  _glow->setSpeed(speed);
}

Ref<Clip> BreakoutScreenEffect::createMCEffect(std::string_view name) {
  const auto effect = std::ranges::find(BattleMCEffectConfigs, name, &ClipEffect::name);
  if (effect == std::end(BattleMCEffectConfigs)) return nullptr;
  const Ref<Clip> clip = Clip::create(effect->clip);
  for (const auto& [frame, sound] : effect->sounds) clip->addFrameCallback(frame, [id = sound] { qelAudio::play(id); });
  return clip;
}

void BreakoutScreenEffect::playMCEffect(const Ref<Clip>& clip, int endFrame, Callback<void()> onComplete) {
  if (!clip) return;
  const auto finish = [playing = clip.get(), onComplete] {
    playing->stop();
    playing->removeFromParent();
    onComplete();
  };
  if (endFrame > 0) clip->addFrameCallback(endFrame, finish);
  clip->addEndCallback(finish);
  // The clip is shown above the lanes.
  clip->setPosition(getMiddle() + Vec2{0, 150});
  getView()->addChild(clip);
}

void BreakoutScreenEffect::playShowTime() {
  const Ref<Node> banner = Layouts::load("asset/ui/breakout/show_time");
  Node* band = banner->child("band");
  band->setScale(getView()->getWidth() / band->getWidth(), 1);
  banner->setPosition(getMiddle());
  banner->setScale(1.2f);
  getView()->addChild(banner);
  banner->runAction(act::sequence({act::scaleTo(0.5f, 1), act::fadeOut(0.2f), act::removeSelf()}));
}
