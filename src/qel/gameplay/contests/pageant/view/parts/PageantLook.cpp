/*
 * Shared helpers for pageant-style screens: they look up a heroine's model and name, fill her
 * portrait, open popups and screens with a sound, and run two small animations. No state is kept
 * here. Each helper works from the ids or nodes it is given and reads the rest from the config
 * tables.
 */
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"

#include <cmath>
#include <numbers>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injectable.h"

std::string PageantLook::getModelId(const std::string& heroId) {
  return ConfigReader::getRecordById("HeroBase", heroId)["BattleModel"].asText();
}

std::string PageantLook::getHeroName(const std::string& heroId) {
  return Strings::get(ConfigReader::getRecordById("HeroBase", heroId)["Name"].text());
}

// Prefers the heroine's own `PortraitMain` and falls back to the portrait of her battle model. The
// colour is set on both paths, so a picture reused for a winner loses its grey tint.
void PageantLook::showHeroine(Image* portrait, const std::string& heroId, int sideId, bool hasLost) {
  const Value& show = BeautyPageantSystem::getHeroShowConfig(heroId);
  const std::string own = show["PortraitMain"].asText();
  portrait->setPicture(own.empty() ? RoleFactory::createRolePicPath(getModelId(heroId), RolePicType::kPortrait) : own);
  portrait->setColor(Color::hex(hasLost ? 0x666666 : 0xffffff));
  // Without a show config the scale and position of the layout stay as they are.
  if (!show) return;
  const Value& place = show["PosMain"][std::to_string(sideId)];
  portrait->setScale(static_cast<float>(show["ScaleMain"].asNumber(1)));
  portrait->setPosition(static_cast<float>(place[0].asNumber()), static_cast<float>(place[1].asNumber()));
}

std::string PageantLook::describeServer(const std::string& serverId, const std::string& serverName) {
  return Strings::get("Flower101_ServerMain01", {{"serverNum", serverId}, {"serverName", serverName}});
}

void PageantLook::openPopup(const Injectable& opener, std::string_view viewName, const Value& data) {
  qelAudio::play("Se_Click_Open_2");
  opener.dispatch(PopupEvent(viewName, data, {}, kMaskOpacity));
}

void PageantLook::openScreen(const Injectable& opener, std::string_view viewName, const Value& data) {
  qelAudio::play("Se_Click_Open_1");
  opener.dispatch(ViewEvent(EVT_PUSH_VIEW, viewName, {}, data));
}

// The node's current position is taken as its goal. With an offset of (100, 0), a node at (50, 20)
// jumps to (150, 20) and slides back to (50, 20).
void PageantLook::slideIn(Node* node, Vec2 from) {
  node->setPosition(node->getPosition() + from);
  node->runAction(act::easeSineOut(act::moveBy(0.3f, {-from.x, -from.y})));
}

void PageantLook::burstHearts(Node* place) {
  constexpr int kHearts = 9;
  constexpr float kReach = 130, kSeconds = 0.6f;
  for (int i = 0; i < kHearts; ++i) {
    // Nine hearts are spread evenly, 40 degrees apart. Sine gives x and cosine y, so heart 0 flies
    // along the y axis to (0, 130).
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kHearts;
    const Ref<Image> heart = make<Image>("img_gonglue_xin.png");
    place->addChild(heart);
    const Ref<Action> flight =
        act::easeSineOut(act::moveBy(kSeconds, {kReach * std::sin(angle), kReach * std::cos(angle)}));
    // Moving and fading run together. Removal comes last in the sequence, so no spent hearts pile
    // up under `place`.
    heart->runAction(act::sequence({act::spawn({flight, act::fadeOut(kSeconds)}), act::removeSelf()}));
  }
}
