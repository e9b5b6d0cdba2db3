#include "qel/gameplay/heroes/equip/view/bag/EquipmentMagicBadgeBagMediator.h"

#include <algorithm>

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/equip/EquipEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/equip/MagicRules.h"

void EquipmentMagicBadgeBagMediator::enterWithData(const Value&, EquipmentBagMediator*) {
  for (const char* part : {"shelf", "grid"})
    growWithWindow(*child(part),
                   [node = child(part)](Size more) { GameStyle::resizeWidgetByDelta(node, more.width, more.height); });
  constexpr float kIconStep = 116;
  using Self = EquipmentMagicBadgeBagMediator;
  _grid = bindWidget<IconGridWidget>("grid", {.columns = static_cast<int>((child("grid")->getWidth() + 12) / kIconStep),
                                              .onSelect = bind(&Self::showBadge)});
  _amount = bindWidget<AmountWidget>("info.chosen.compose.amount", {.onChange = bind(&Self::showPrice)});
  bindWidget<TwoLevelMainButton>("info.chosen.compose.btn_compose",
                                 {.text = Strings::get("Magic_Compose"), .onClick = bind(&Self::onClickCompose)});
  bindWidget<ThreeLevelViceButton>(
      "btn_compose_all", {.text = Strings::get("Magic_ComposeAll"), .onClick = bind(&Self::onClickComposeAll)});
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &Self::refreshBadges);
  mapEventListener(EVT_EQUIP_ATTACH_MAGIC_COMPOSE, &Self::onComposed);
  mapEventListener(EVT_EQUIP_ATTACH_MAGIC_COMPOSE_BATCH, &Self::onComposed);
  refreshBadges();
}

void EquipmentMagicBadgeBagMediator::refreshBadges() {
  const bool wasEmpty = _badges.empty();
  _badges = EquipParts::toIconInfos(EquipParts::listBadges(*_bagSystem));
  _grid->refresh(_badges, !wasEmpty);
  showEmptyNote(child("grid"), _badges.empty() ? Strings::get("Magic_NoBadges") : "", Ground::kDark);
  child("info.chosen")->setVisible(!_badges.empty());
  child("info.txt_none")->setVisible(_badges.empty());
  child("btn_compose_all")->setGray(planComposingAll().empty());
  int chosen = 0;
  for (int i = 0; i < std::ssize(_badges); ++i)
    if (_badges[i]["id"].text() == _badgeId) chosen = i;
  _grid->select(chosen);
}

void EquipmentMagicBadgeBagMediator::showBadge(int index) {
  _badgeId = _badges[index]["id"].asText();
  const Value &badge = MagicRules::findBadge(_badgeId), &target = badge["TargetId"];
  Node* panel = child("info.chosen");
  ui::putInto(panel->child("icon"), IconFactory::createIcon(Value::map({{"id", _badgeId}})), 0.9f);
  panel->setText("txt_name", Item::getName(_badgeId));
  panel->setText("txt_desc", Strings::get(badge["Desc"].text()));
  panel->setText("txt_suit", EquipParts::describeSuit(_badgeId));
  EquipParts::showSuitBonuses(panel, _badgeId);
  panel->child("compose")->setVisible(target.isMap());
  panel->child("txt_top")->setVisible(!target);
  if (!target) return;
  const int64_t most = _badges[index]["amount"].asInt() / target["amountNeed"].asInt();
  panel->child("compose.btn_compose")->setGray(most == 0);
  _amount->setMost(std::max<int64_t>(most, 1));
  _amount->setAmount(1);
  showPrice(1);
}

void EquipmentMagicBadgeBagMediator::showPrice(int64_t count) {
  const Value& target = MagicRules::findBadge(_badgeId)["TargetId"];
  if (!target) return;
  Node* panel = child("info.chosen.compose");
  const Ref<IconWidget> used = IconFactory::createIcon(Value::map({{"id", _badgeId}}));
  used->setAmount(_bagSystem->getItemCount(_badgeId), count * target["amountNeed"].asInt());
  ui::putInto(panel->child("from"), used, 0.8f);
  ui::putInto(panel->child("to"), IconFactory::createIcon(Value::map({{"id", target["item"]}, {"amount", count}})),
              0.8f);
}

Value EquipmentMagicBadgeBagMediator::planComposingAll() const {
  Value orders = Value::list(), counts = Value::map();
  for (const Value& badge : _badges.items()) counts.set(badge["id"].text(), badge["amount"]);
  for (int grade = 1; grade < EquipAttachMagic::kMaxRollQuality; ++grade) {
    const Value held = counts;
    for (const auto& [id, count] : held.entries()) {
      const Value &badge = MagicRules::findBadge(id), &target = badge["TargetId"];
      const int64_t made = badge["RollQuality"] == grade && target ? count.asInt() / target["amountNeed"].asInt() : 0;
      if (made == 0) continue;
      orders.add(Value::map({{"itemId", id}, {"itemNum", made}}));
      counts.set(target["item"].text(), counts[target["item"].text()].asInt() + made);
    }
  }
  return orders;
}

void EquipmentMagicBadgeBagMediator::onClickCompose() {
  const int64_t needed = _amount->getAmount() * MagicRules::findBadge(_badgeId)["TargetId"]["amountNeed"].asInt();
  if (_bagSystem->checkCostEnough(_badgeId, needed, Shortage::kTip))
    _equipSystem->requestEquipMagicBadgeCompose(_badgeId, _amount->getAmount());
}

void EquipmentMagicBadgeBagMediator::onClickComposeAll() {
  const Value orders = planComposingAll();
  if (orders.empty()) return ui::toast(*this, "Magic_NothingToCompose");
  EquipParts::confirm(*this, Strings::get("Magic_ComposeAllQuestion"),
                      [this, orders] { _equipSystem->requestEquipMagicBadgeComposeBatch(orders); });
}

void EquipmentMagicBadgeBagMediator::onComposed(const Event& event) {
  _developSystem->showRewards(event.getData()["response"]["rewards"]);
}
