/*
 * Hosts the tabs of the bag and creates their pages on demand. Entering decides which tabs exist,
 * picks the first one and stores its opening data; `showTab` then makes the page or shows the one
 * already made. `_shownTabs` translates tab positions to types, and `_pages` holds what has been
 * created. The pages call back into `refreshBagTabNewMark` to keep the mark on the first tab up to
 * date.
 */
#include "qel/gameplay/heroes/equip/view/bag/EquipmentBagMediator.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/equip/EquipEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

void EquipmentBagMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  qelAudio::play("Se_Click_Bag_Open_1");
  mapEventListener(EVT_EQUIP_WEAR_SUCC, &EquipmentBagMediator::onWorn);
}

void EquipmentBagMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Hero_Soul_UI59"),
                                             .currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); },
                                             .hasAnim = true});
  TabBarData bar{.btnDatas = {{.tabText = Strings::get("Equipment_UI_Tab_Bag")}},
                 .onClickTab = onTab([this](int position) { showTab(position); })};
  // Must stay in step with `btnDatas`: the button at position 2 opens `_shownTabs[1]`.
  _shownTabs = {EquipBagTabType::kBag};
  if (_systemKeeper->isUnlock("Unlock_Enchant")) {
    _shownTabs.push_back(EquipBagTabType::kAttachMagic);
    bar.btnDatas.push_back({.tabText = Strings::get("MagicLabel_1")});
  }
  auto wanted = std::ranges::find(_shownTabs, static_cast<EquipBagTabType>(data["tabType"].asInt32()));
  // An unknown tab type, or the badge tab while it is locked, falls back to the bag.
  if (wanted == _shownTabs.end()) wanted = _shownTabs.begin();
  _tabType = *wanted;
  // The data belongs to the requested tab alone; the other page is entered with a default `Value`.
  _enterData[_tabType] = data;

  auto* tabs = bindWidget<TabBtnWidget>("tabs");
  tabs->initTabBtn(std::move(bar));
  // The mark has to exist before the bag page opens, because that page asks for a refresh on
  // entering and the refresh does nothing without a mark.
  addNewMark(tabs->getTabBtns().front());
  tabs->selectTabByTag(static_cast<int>(wanted - _shownTabs.begin()) + 1);
}

void EquipmentBagMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  // Pages not yet created are left out; they read the data when they are first entered.
  for (const auto& [type, page] : _pages) page->resumeWithData(data);
}

void EquipmentBagMediator::addNewMark(Node* tabButton) {
  _newMark = make<Image>("img_common_new.png");
  _newMark->setName("new");
  _newMark->setPosition(tabButton->getWidth() - 30, tabButton->getHeight() - 10);
  _newMark->setVisible(false);
  // Opacity serves just the opening fade. Whether the mark shows is decided by its visibility, in
  // `refreshBagTabNewMark`.
  _newMark->setOpacity(0);
  _newMark->runAction(act::sequence({act::delay(0.2f), act::fadeIn(0.1f)}));
  tabButton->addChild(_newMark, 10);
}

void EquipmentBagMediator::refreshBagTabNewMark() {
  if (_newMark)
    _newMark->setVisible(!UserDefaults::getFlag(EquipFlags::kNewMarksSeen) && _equipSystem->hasNewGetEquipInBag());
}

void EquipmentBagMediator::showTab(int position) {
  // On the first call `_tabType` is already set but has no page yet, so nothing is hidden.
  if (_pages.contains(_tabType)) _pages[_tabType]->getView()->setVisible(false);
  _tabType = _shownTabs.at(static_cast<size_t>(position - 1));
  // `addPage` registers the page before it is entered. A new page loads itself on entering, so it
  // skips the refresh below.
  if (!_pages.contains(_tabType)) return addPage(_tabType)->enterWithData(_enterData[_tabType], this);
  _pages[_tabType]->getView()->setVisible(true);
  _pages[_tabType]->refreshByLeftTab(_tabType);
}

EquipmentBagPage* EquipmentBagMediator::addPage(EquipBagTabType type) {
  const Ref<Node> view = getCurrentSceneMediator()->makeView(
      type == EquipBagTabType::kBag ? "EquipmentBagMainView" : "EquipmentMagicBadgeBagView");
  fitWithScreen(*view, *getView());
  // The cast requires that the mediators of both views derive from `EquipmentBagPage`.
  return _pages[type] = static_cast<EquipmentBagPage*>(addSubLayerTo(child("main"), view));
}

void EquipmentBagMediator::onWorn() {
  // Wearing a piece completes a choice made in the piece tab; with the badge tab in front, the bag
  // stays open.
  if (_tabType == EquipBagTabType::kBag) dismiss();
}
