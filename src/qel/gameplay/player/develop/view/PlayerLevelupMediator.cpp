#include "qel/gameplay/player/develop/view/PlayerLevelupMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/Energy.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

namespace {

constexpr int kPartsFrame = 8, kContinueFrame = 30;
constexpr const char* kTemplates[] = {"clone_tips_now", "clone_tips_soon", "clone_cell_new", "clone_cell_level",
                                      "clone_cell_other"};
constexpr const char* kParts[] = {"body.level", "body.tili", "body.limit"};

}  // namespace

void PlayerLevelupMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  for (const char* model : kTemplates) child(model)->setVisible(false);
  Node* view = getView();
  view->setTouchEnabled(true);
  view->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) onClickClose();
  }));
}

void PlayerLevelupMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  qelAudio::play("Se_Alert_Team_Levelup");
  showAnim(data["levelupBackup"]);
}

std::vector<Value> PlayerLevelupMediator::getUnlockSystem(const Value& backup) const {
  std::vector<Value> systems;
  for (int64_t level = backup["level"].asInt() + 1; level <= _developSystem->getPlayer()->getLevel(); ++level)
    for (Value system : _systemKeeper->getUnlockSystemsByLevel(level)) {
      const auto unlock = _systemKeeper->isUnlock(system["Id"]);
      if (!unlock || !system.has("UnlockOrder")) continue;
      systems.push_back(system.set("isUnlock", true).set("tips", unlock.lockTip));
    }
  if (!systems.empty()) return systems;
  systems = getLockSystemList();
  systems.resize(std::min<size_t>(systems.size(),
                                  static_cast<size_t>(ConfigReader::getConfigValue("Unlock_SystemNumber").asInt(1))));
  return systems;
}

std::vector<Value> PlayerLevelupMediator::getLockSystemList() const {
  std::vector<Value> systems;
  for (const auto& [id, record] : _systemKeeper->getUnlockSystemsConfig().entries()) {
    const auto unlock = _systemKeeper->isUnlock(id);
    if (unlock || !record.has("UnlockOrder")) continue;
    Value system = record;
    systems.push_back(system.set("isUnlock", false).set("tips", unlock.lockTip));
  }
  std::stable_sort(systems.begin(), systems.end(),
                   [](const Value& a, const Value& b) { return a["UnlockOrder"].asInt() < b["UnlockOrder"].asInt(); });
  return systems;
}

void PlayerLevelupMediator::showAnim(const Value& backup) {
  const std::vector<Value> systems = getUnlockSystem(backup);
  const int level = _developSystem->getPlayer()->getLevel();
  Node* main = child("main");
  Ref<Clip> clip = Clip::create(systems.empty() ? "enter2_duiwushengjidonghua" : "enter1_duiwushengjidonghua");
  clip->setPosition(main->getWidth() / 2, main->getHeight() / 2);
  main->addChild(clip, -1);
  _clip = clip.get();

  auto* label = child<Text>("main.level_info.label_level");
  label->setString(std::to_string(level));
  clip->putInSlot("body.level.num", Ref<Node>(label));
  const int64_t before = backup["power"].asInt(),
                now = getInjector()->getInstance<PlayerFacts>()->getItemCount(Energy::kItemId);
  // Below 0 if the player has already spent energy that the new level gave. Then only the gain is shown.
  if (before < 0)
    fillPart("body.tili", "power_change", "power", "", "+" + std::to_string(now - before));
  else
    fillPart("body.tili", "power_change", "power", std::to_string(before), std::to_string(now));
  fillPart("body.limit", "power_limit_change", "limit", backup["recoveryPowerLimit"].asText(),
           std::to_string(Energy::getLimit(level)));
  for (const char* part : kParts)
    if (Clip* nested = clip->getNestedClip(part)) nested->stopAt(1);
  showSystems(systems);

  child("main.local_tips")->setVisible(false);
  clip->addFrameCallback(kPartsFrame, bind(&PlayerLevelupMediator::playParts));
  clip->addFrameCallback(kContinueFrame, bind(&PlayerLevelupMediator::showContinueTip));
  clip->addEndCallback(bind(&PlayerLevelupMediator::onEntered));
  clip->playFrom(1);
}

void PlayerLevelupMediator::fillPart(const char* part, const char* labels, const char* slot, const std::string& before,
                                     const std::string& now) {
  const std::string from = std::string("main.level_info.") + labels, to = part;
  auto* oldValue = child<Text>(from + ".old_value_text");
  auto* newValue = child<Text>(from + ".new_value_text");
  oldValue->setString(before);
  newValue->setString(now);
  _clip->putInSlot(to + "." + slot + "1", Ref<Node>(oldValue));
  _clip->putInSlot(to + "." + slot + "2", Ref<Node>(newValue));
  _clip->putInSlot(to + ".text", Ref<Node>(child(from + ".local_text")));
}

void PlayerLevelupMediator::playParts() {
  for (const char* name : kParts)
    if (Clip* part = _clip->getNestedClip(name)) {
      part->addEndCallback([weak = WeakRef<Clip>(part)] {
        if (Ref<Clip> self = weak.lock()) self->stop();
      });
      part->playFrom(1);
    }
}

void PlayerLevelupMediator::showSystems(const std::vector<Value>& systems) {
  if (systems.empty()) return;
  constexpr float kGap = 20;
  Node* place = child("main.node_sys");
  auto row = make<Node>();
  float x = 0;
  for (const Value& system : systems) {
    Ref<Node> cell = createCell(system);
    cell->setPosition(x, 0);
    x += cell->getWidth() + kGap;
    row->addChild(cell);
  }
  // If the player rose several levels at once, the features may need more room than there is, so the row is shrunk.
  const float scale = std::min(1.f, place->getWidth() / (x - kGap));
  row->setScale(scale);
  row->setPosition((place->getWidth() - (x - kGap) * scale) / 2, 0);
  place->addChild(row);
  Ref<Node> tips = ui::copyOf(child(systems[0]["isUnlock"].isOn() ? "clone_tips_now" : "clone_tips_soon"), "sys_tips");
  tips->setPosition(place->getWidth() / 2, place->getHeight() - 14);
  place->addChild(tips);
  _clip->putInSlot("sys", Ref<Node>(place));
}

Ref<Node> PlayerLevelupMediator::createCell(const Value& system) {
  const char* model = system["isUnlock"].isOn()          ? "clone_cell_new"
                      : system["Condition"].has("LEVEL") ? "clone_cell_level"
                                                         : "clone_cell_other";
  Ref<Node> copy = ui::copyOf(child(model));
  auto* icon = copy->child<Image>("cell.img_icon");
  icon->setPicture(system["Icon"].text());
  icon->setScale(0.8f);
  GameStyle::textRunHorizontalScrollAction(copy->child<Text>("cell.panel_name.label_name"),
                                           Strings::get(system["Name"].text()), true);
  copy->setText("cell.img_tag.label_cond", system["tips"].text());
  Node* tag = copy->child("cell.img_tag");
  Ref<Clip> frame = Clip::create("tag_duiwushengjidonghua");
  frame->setPosition(tag->getPosition());
  tag->getParent()->addChild(frame);
  frame->putInSlot("tag", Ref<Node>(tag));
  frame->addEndCallback([weak = WeakRef<Clip>(frame)] {
    if (Ref<Clip> self = weak.lock()) self->stop();
  });
  return copy;
}

void PlayerLevelupMediator::showContinueTip() {
  if (_mayClose) return;
  _mayClose = true;
  Node* tip = child("main.local_tips");
  tip->setVisible(true);
  GameStyle::createTipsBreathingAnim(tip);
}

void PlayerLevelupMediator::onEntered() {
  _clip->stop();
  if (Clip* body = _clip->getNestedClip("body")) body->stopAt(static_cast<float>(body->getTotalFrames()));
  Node* main = child("main");
  Ref<Clip> loop = Clip::create("xunhuan_duiwushengjidonghua");
  loop->setPosition(main->getWidth() / 2, main->getHeight() / 2);
  main->addChild(loop, -2);
  showContinueTip();
}

void PlayerLevelupMediator::onClickClose() {
  if (_mayClose && !isClosing()) close();
}

void PlayerLevelupMediator::onDispose() {
  notifyWaiting(*this, "exit_playerlevelup_view");
  QelPopupViewMediator::onDispose();
}
