#include "qel/gameplay/heroes/equip/view/hero/EquipmentDetailMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/EquipEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/model/MagicEffects.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipmentInfoWidget.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipmentSkillWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/rules/equip/MagicRules.h"
#include "qel/utils/qelAudio.h"

void EquipmentDetailMediator::showPiece(const Value& data) {
  _heroId = data["heroId"].asText();
  const bool isSlotMatch = data["assignedSlot"].asInt(_piece->getPosition()) == _piece->getPosition();
  const bool isWearShown = !_heroId.empty() && _heroId != _piece->getOwner();
  _isWearable = isWearShown && isSlotMatch && _piece->canWearByHero(_heroId);
  mapEventListener(EVT_EQUIP_WEAR_SUCC, &EquipmentDetailMediator::closeForPiece);
  mapEventListener(EVT_EQUIP_DECOMPOSE_SUCC, &EquipmentDetailMediator::closeForPiece);
  mapEventListener(EVT_EQUIP_TAKEOFF_SUCC, &EquipmentDetailMediator::onTakenOff);

  bindFrame(Strings::get("Equipment_Title_Detail"), bind(&EquipmentDetailMediator::onClickClose));
  bindWidget<EquipmentInfoWidget>("main.card")->updateInfo(*_piece);
  showAttributes();
  showSkill();
  showButtons(isWearShown);
  showMagicBadge();
  stackSections();
}

void EquipmentDetailMediator::showAttributes() {
  const std::vector<EquipAttr> attrs = _piece->getAttrList();
  for (size_t i = 0; i < attrs.size(); ++i) {
    const Ref<Node> row = ui::copyOf(child("clone_attr"));
    EquipParts::showAttr(row.get(), attrs[i]);
    row->setPosition(0, EquipParts::getStackedY(i, attrs.size(), row->getHeight()));
    child("main.attributes.list")->addChild(row);
  }
}

void EquipmentDetailMediator::showSkill() {
  const bool hasSkill = !EquipItem::getSkill(_piece->getId()).empty();
  child("main.skill")->setVisible(hasSkill);
  if (hasSkill)
    bindWidget<EquipmentSkillWidget>("main.skill.widget")->updateInfo(_piece->getSkillDisplay(), _piece->getLevel());
}

void EquipmentDetailMediator::showMagicBadge() {
  const std::string& badgeId = _piece->getMagicBadgeId();
  child("main.magic.empty")->setVisible(badgeId.empty());
  child("main.magic.badge")->setVisible(!badgeId.empty());
  if (badgeId.empty()) return;
  const int suitCount = _equipSystem->activeAttachMagicSuitByHeroId(_piece->getOwner(), badgeId);
  ui::putInto(child("main.magic.badge.icon"),
              IconFactory::createEquipAttachMagicSuitIcon(Value::map({{"id", badgeId}, {"suitCount", suitCount}})),
              0.5f);
  auto* suit = child<Text>("main.magic.badge.txt_suit");
  suit->setString(StringFormat("{} ({}/4)", EquipParts::describeSuit(badgeId), suitCount));
  suit->setTextColor(Color::hex(suitCount >= MagicRules::kLowSuitCount ? 0xffd200 : 0xffffff));
  setText("main.magic.badge.txt_effects", MagicEffects::describeAll(_piece->getAttachMagicEffect()));
}

// Moves the magic section up if the skill section is hidden.
void EquipmentDetailMediator::stackSections() {
  if (!child("main.skill")->isVisible()) child("main.magic")->setPosition(child("main.skill")->getPosition());
}

void EquipmentDetailMediator::showButtons(bool isWearShown) {
  bindWidget<TwoLevelViceButton>("main.buttons.btn_decompose", {.text = Strings::get("Equipment_UI_Decompose"),
                                                                .onClick = [this] { onClickDecompose(); }});
  bindWidget<TwoLevelViceButton>(
      "main.buttons.btn_takeoff",
      {.text = Strings::get("Equipment_UI_TakeOff"), .onClick = bind(&EquipmentDetailMediator::onClickTakeOff)})
      ->setVisible(_piece->hasOwner());
  bindWidget<TwoLevelMainButton>("main.buttons.wear.btn_wear", {.text = Strings::get("Equipment_UI_Wear"),
                                                                .onClick = bind(&EquipmentDetailMediator::onClickWear)})
      ->setVisible(_isWearable);
  child("main.buttons.wear")->setVisible(isWearShown);
  child("main.buttons.wear.txt_limit")->setVisible(!_isWearable);
  GameStyle::distributeChildrenHorizontally(child("main.buttons"));
}

void EquipmentDetailMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  close();
}

void EquipmentDetailMediator::onClickWear() {
  qelAudio::play("Se_Click_Common_1");
  if (!_isWearable) return ui::toast(*this, "Equipment_Tips_WearLimit");
  const auto wear = [this] { _equipSystem->requestWearEquip(_heroId, _piece->getPosition(), _piece->getUid()); };
  if (!_piece->hasOwner()) return wear();
  EquipParts::confirm(*this,
                      Strings::get("Hero_Soul_Change", {{"fontName", DEFAULT_TTF_FONT},
                                                        {"heroname1", HeroArt::getHeroName(_piece->getOwner()).name},
                                                        {"heroname2", HeroArt::getHeroName(_heroId).name}}),
                      wear);
}

void EquipmentDetailMediator::onClickTakeOff() {
  if (!_piece->hasOwner()) return;
  qelAudio::play("Se_Effect_Blackboard");
  EquipParts::confirm(
      *this,
      Strings::get("Equipment_Tips_Unequip",
                   {{"fontName", DEFAULT_TTF_FONT}, {"heroname1", HeroArt::getHeroName(_piece->getOwner()).name}}),
      [this] { _equipSystem->requestTakeOffEquip(_piece->getOwner(), _piece->getPosition()); });
}

void EquipmentDetailMediator::closeForPiece(const Event& event) {
  if (isAboutPiece(event)) close();
}

void EquipmentDetailMediator::onTakenOff(const Event& event) {
  if (event.getData()["heroId"].text() == _heroId) close();
}
