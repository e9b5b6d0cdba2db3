#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicMediator.h"

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicAttrResultMediator.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/rules/equip/MagicRules.h"

EquipmentMagicMediator::EquipmentMagicMediator(Node* node, const Options&) : EquipmentUpPage(node) {}
EquipmentMagicMediator::~EquipmentMagicMediator() = default;

void EquipmentMagicMediator::onSetup() {
  if (const std::string& own = getPiece().getMagicBadgeId(); _bagSystem->getItemCount(own) > 0) _badgeId = own;
  bindWidget<TwoLevelMainButton>(part("btn_up"), {.text = Strings::get("Magic_Roll"),
                                                  .onClick = bind(&EquipmentMagicMediator::requestAttachMagic)});
  ui::onTap(*this, part("badge_slot"), [this] { onClickBadge(); });
}

void EquipmentMagicMediator::showAll() {
  showOwnMagic();
  showChosenBadge();
}

void EquipmentMagicMediator::showOwnMagic() {
  const std::string& badgeId = getPiece().getMagicBadgeId();
  const int suitCount = _equipSystem->activeAttachMagicSuitByHeroId(_heroId, badgeId);
  Node* own = part("own");
  own->child("txt_none")->setVisible(badgeId.empty());
  own->setText("txt_suit",
               badgeId.empty() ? "" : StringFormat("{} ({}/4)", EquipParts::describeSuit(badgeId), suitCount));
  const Value info = Value::map({{"id", badgeId}, {"suitCount", suitCount}});
  ui::putInto(own->child("icon"), badgeId.empty() ? nullptr : IconFactory::createEquipAttachMagicSuitIcon(info), 0.8f);
  EquipParts::showSuitBonuses(own, badgeId, suitCount);
  EquipParts::showMagicEffects(own, getPiece().getAttachMagicEffect());
}

void EquipmentMagicMediator::showChosenBadge() {
  const bool isChosen = !_badgeId.empty();
  const Ref<IconWidget> icon =
      isChosen ? IconFactory::createIcon(Value::map({{"id", _badgeId}})) : IconFactory::createEmptyEquipIcon();
  if (isChosen) icon->setAmount(_bagSystem->getItemCount(_badgeId), 1);
  icon->setBreatheAnimVisible(!isChosen);
  ui::putInto(part("badge_slot"), icon, 0.9f);
  getMainPanel()->setText("txt_badge", isChosen ? Item::getName(_badgeId) : Strings::get("Magic_ChooseBadge"));
  part("cost")->setVisible(isChosen);
  if (isChosen) fillCostLine(*this, part("cost"), Value::list({getRollCosts()[0]}));
  part("btn_up")->setGray(!isChosen || !_bagSystem->checkCostsEnough(getRollCosts()));
}

Value EquipmentMagicMediator::getRollCosts() const {
  return makeCost(EquipItem::getMagicBadgeCostGold(), MagicRules::findBadge(_badgeId)["RollGold"].asInt())
      .add(makeCost(_badgeId, 1)[0]);
}

// The badge list is a full screen, but is opened as a popup, since it has to stand over this one.
void EquipmentMagicMediator::onClickBadge() {
  dispatch(ViewEvent(EVT_SHOW_POPUP, "EquipmentMagicBadgeListView", {},
                     Value::map({{"delegated", Ref<EquipmentMagicMediator>(this)},
                                 {"heroId", _heroId},
                                 {"equipUid", _equipUid},
                                 {"equipMagicBadgeId", getPiece().getMagicBadgeId()},
                                 {"badgeList", EquipParts::listBadges(*_bagSystem)}})));
}

void EquipmentMagicMediator::refreshBadge(std::string_view badgeId) {
  _badgeId = badgeId;
  showChosenBadge();
}

void EquipmentMagicMediator::requestAttachMagic() {
  if (_badgeId.empty())
    ui::toast(*this, "MagicTips_2");
  else if (_bagSystem->checkCostsEnough(getRollCosts(), Shortage::kTip))
    _equipSystem->requestEquipAttachMagic(_equipUid, _badgeId, false, _heroId);
}

void EquipmentMagicMediator::setResult(EquipmentMagicAttrResultMediator* popup) {
  _result = WeakRef<EquipmentMagicAttrResultMediator>(popup);
}

void EquipmentMagicMediator::refreshPanelByUp(const Callback<void()>& func, const Event& event) {
  if (event.getData()["isSave"].isOn()) return func();
  const Value& effects = event.getData()["response"]["data"]["effect"];
  if (_result) return _result->attachMagicSucc(effects);
  dispatch(PopupEvent(
      "EquipmentMagicAttrResultView",
      Value::map({{"badgeData", Value::map({{"id", _badgeId}, {"goldConsume", getRollCosts()[0]["amount"]}})},
                  {"heroId", _heroId},
                  {"equipUid", _equipUid},
                  {"delegatedView", Ref<EquipmentMagicMediator>(this)},
                  {"oldEffect", getPiece().getAttachMagicEffect()},
                  {"newEffect", effects}})));
}
