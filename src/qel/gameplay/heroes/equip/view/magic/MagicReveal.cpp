#include "qel/gameplay/heroes/equip/view/magic/MagicReveal.h"

#include <algorithm>
#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Lots.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/model/MagicEffects.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/utils/qelAudio.h"

namespace {

// Returns the name of a random attribute. "First hand" and energy are left out.
std::string drawFlickerName() {
  static const std::vector<std::string_view> keys = [] {
    std::vector<std::string_view> names;
    for (const auto& [id, effect] : ConfigReader::getDataTable("EnchantAttr").entries())
      if (effect["AttrType"].isOn() && !MagicEffects::isBasePower(id)) names.push_back(effect["Name"].text());
    return names;
  }();
  return Strings::get(Lots::pick(keys));
}

Clip* addRowFlash(Node* row, const char* clipName) {
  Clip* flash = ui::addClip(row->child("flash"), clipName);
  flash->removeAtEnd();
  return flash;
}

}  // namespace

void MagicReveal::start(const Value& effects) {
  stop();
  _effects = effects;
  _ticks = 0;
  EquipParts::showMagicEffects(getView(), {});
  qelAudio::play("Se_Effect_Enchant");
  _timer = getView()->schedule(whileAlive([this](float) { flicker(); }));
  flicker();
}

void MagicReveal::stop() {
  getView()->unschedule(std::exchange(_timer, 0));
  for (size_t i = 0; i < EquipParts::kMagicRows; ++i) {
    Node* row = EquipParts::getMagicRow(getView(), i);
    row->child("flash")->removeAllChildren();
    row->stopAllActions();
    for (const char* part : {"txt_name", "rare", "txt_value"}) row->child(part)->setOpacity(255);
  }
}

void MagicReveal::flicker() {
  constexpr int kTicks = 22;
  for (size_t i = 0; i < EquipParts::kMagicRows; ++i)
    EquipParts::getMagicRow(getView(), i)->setText("txt_name", drawFlickerName());
  if (++_ticks < kTicks) return;
  getView()->unschedule(std::exchange(_timer, 0));
  showResult();
}

void MagicReveal::showResult() {
  EquipParts::showMagicEffects(getView(), _effects);
  std::vector<float> fills;
  for (size_t i = 0; i < std::min(_effects.size(), EquipParts::kMagicRows); ++i)
    fills.push_back(static_cast<float>(std::ceil(MagicEffects::describe(_effects[i]).percent - 1e-6)));
  if (fills.empty()) return _options.onFinished();
  const auto fullest = static_cast<size_t>(std::ranges::max_element(fills) - fills.begin());
  for (size_t i = 0; i < fills.size(); ++i) revealRow(EquipParts::getMagicRow(getView(), i), fills[i], i == fullest);
}

void MagicReveal::revealRow(Node* row, float percent, bool isLast) {
  constexpr int kNameFrame = 6, kBarFrame = 16;
  for (const char* part : {"txt_name", "rare", "txt_value"}) row->child(part)->setOpacity(0);
  row->child("glow")->setVisible(false);
  row->child<Bar>("bar")->setPercent(0);
  Clip* flash = addRowFlash(row, "flash_zhuangbeifumo");
  flash->addFrameCallback(kNameFrame, [row] {
    for (const char* part : {"txt_name", "rare"}) row->child(part)->runAction(act::fadeIn(0.1f));
  });
  flash->addFrameCallback(kBarFrame, whileAlive([=, this] { fillBar(row, percent, isLast); }));
}

void MagicReveal::fillBar(Node* row, float percent, bool isLast) {
  constexpr float kPercentASecond = 3 * 30;
  const auto fill = [percent](Node& node, float share) { node.child<Bar>("bar")->setPercent(percent * share); };
  const auto finish = [=, this] {
    row->child("txt_value")->runAction(act::fadeIn(0.1f));
    row->child("glow")->setVisible(row->child("rare")->isVisible());
    addRowFlash(row, "done_zhuangbeifumo");
    if (isLast) _options.onFinished();
  };
  row->runAction(act::sequence({act::tween(percent / kPercentASecond, fill), act::call(whileAlive(finish))}));
}
