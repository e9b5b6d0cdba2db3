#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeListMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeFilterWidget.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicMediator.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/rules/equip/MagicRules.h"
#include "qel/utils/qelAudio.h"

EquipmentMagicBadgeListMediator::EquipmentMagicBadgeListMediator() = default;
EquipmentMagicBadgeListMediator::~EquipmentMagicBadgeListMediator() = default;

void EquipmentMagicBadgeListMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  qelAudio::play("Se_Click_Bag_Open_1");
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("MagicTitle_1"), .onBack = [this] { dismiss(); }});
  bindWidget<OneLevelMainButton>("main.btn_go", {.text = Strings::get("SignetDraw_Text9"),
                                                 .onClick = bind(&EquipmentMagicBadgeListMediator::onClickGo)});
  setText("main.txt_suits", "-" + Strings::get("MagicText_3") + "-");
  setText("main.txt_badge", "-" + Strings::get("MagicLabel_1") + "-");
}

void EquipmentMagicBadgeListMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _delegated = WeakRef<EquipmentMagicMediator>(data["delegated"].asObject<EquipmentMagicMediator>());
  _allBadges = EquipParts::toIconInfos(data["badgeList"]);
  const auto markIcon = [this](BaseIconWidget* icon, int, const Value& info) {
    const std::string id = info["id"].asText();
    IconGridWidget::showMark(icon, "selectedImg", "asset/ui/common/img_icon_chosen.png", {0, 0, 104, 104},
                             id == _chosenId);
    ui::onTap(*this, icon, [this, id] { onClickBadge(id); });
  };
  _grid = bindWidget<IconGridWidget>("main.grid", {.update = markIcon});
  refreshBadgeByType(EquipmentMagicBadgeFilterWidget::kAllSuits);
  bindFilter();
  child("main.txt_no_suit")->setVisible(!data["equipMagicBadgeId"].isOn());
  showSuit(child("main.own_suit"), data["equipMagicBadgeId"].text());
  showChosen();
}

void EquipmentMagicBadgeListMediator::bindFilter() {
  const Ref<Node> node = EquipmentMagicBadgeFilterWidget::createWidgetNode();
  child("main.filter")->addChild(node);
  auto* filter = bindWidget<EquipmentMagicBadgeFilterWidget>(node.get(), {this});
  bindWidget<ThreeLevelViceButton>("main.btn_filter", {.text = Strings::get("Magic_Filter"), .onClick = [filter] {
                                                         qelAudio::play("Se_Click_Common_1");
                                                         filter->show();
                                                       }});
}

void EquipmentMagicBadgeListMediator::refreshBadgeByType(std::string_view suitKey) {
  const bool isAll = suitKey == EquipmentMagicBadgeFilterWidget::kAllSuits;
  _shownBadges = Value::list();
  for (const Value& badge : _allBadges.items())
    if (isAll || MagicRules::findBadge(badge["id"].text())["SuitName"].text() == suitKey) _shownBadges.add(badge);
  _grid->refresh(_shownBadges);
  showEmptyNote(child("main.grid"), _shownBadges.empty() ? Strings::get("Magic_NoBadges") : "", Ground::kDark);
  setText("main.txt_filter", Strings::get("MagicText_13") + Strings::get(isAll ? "Hero_Soul_UI54" : suitKey));
}

void EquipmentMagicBadgeListMediator::showSuit(Node* panel, std::string_view badgeId) {
  panel->setVisible(!badgeId.empty());
  if (badgeId.empty()) return;
  panel->setText("txt_title", EquipParts::describeSuit(badgeId));
  ui::putInto(panel->child("icon"), IconFactory::createSimplePic(badgeId, 60));
  EquipParts::showSuitBonuses(panel, badgeId);
}

void EquipmentMagicBadgeListMediator::showChosen() {
  const bool isChosen = !_chosenId.empty();
  Node *badge = child("main.badge"), *suit = child("main.new_suit");
  badge->setVisible(isChosen);
  child("main.empty")->setVisible(!isChosen);
  child("main.btn_go")->setGray(!isChosen);
  showSuit(suit, _chosenId);
  if (!isChosen) return;
  ui::putInto(badge->child("icon"), IconFactory::createIcon(Value::map({{"id", _chosenId}})));
  badge->setText("txt_name", Strings::get(MagicRules::findBadge(_chosenId)["Name"].text()));
  badge->setText("txt_desc", Strings::get(MagicRules::findBadge(_chosenId)["Desc"].text()));

  ui::addClip(child("main.light"), "light_zhuangbeifumo")->removeAtEnd();
  suit->stopAllActions();
  suit->setOpacity(0);
  suit->runAction(act::sequence({act::delay(0.15f), act::fadeIn(0.1f)}));
}

void EquipmentMagicBadgeListMediator::onClickBadge(const std::string& badgeId) {
  qelAudio::play("Se_Click_Badge");
  _chosenId = badgeId == _chosenId ? "" : badgeId;
  _grid->refresh(_shownBadges, true);
  showChosen();
}

void EquipmentMagicBadgeListMediator::onClickGo() {
  if (_chosenId.empty()) return ui::toast(*this, "MagicTips_2");
  qelAudio::play("Se_Click_Common_1");
  if (_delegated) _delegated->refreshBadge(_chosenId);
  dismiss();
}
