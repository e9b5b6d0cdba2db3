#include "qel/gameplay/clubs/club/view/training/ClubPracticeMediator.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/club/view/training/ClubPracticeOthersWidget.h"
#include "qel/gameplay/clubs/club/view/training/ClubSpotLook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "vosk/Injector.h"

namespace {

const ClubTrainSpot* findOwnSpot(const ClubSystem& clubs, const Value& row) {
  const std::vector<ClubTrainSpot>& spots = clubs.getClub()->getClubPractice().getSpots();
  const auto found = std::ranges::find(spots, row["Id"].asText(), &ClubTrainSpot::id);
  return found == spots.end() ? nullptr : &*found;
}

}  // namespace

void ClubPracticeMediator::setupUIViewHierarchy(const Value& data) {
  ClubRoomMediator::setupUIViewHierarchy(data);
  bindTopBar("Club_Entry_Training", {"IR_Club", "IR_Diamond"});
  widenWithWindow(*child("own.list"));
  _table = LuaTableView::placeOn(child("own.list"), {.cellNumFunc = whileAlive([this] { return _rows.size(); }),
                                                     .cellTemplate = Layouts::load(ClubSpotLook::kLayout),
                                                     .fillCell = bind(&ClubPracticeMediator::fillSpot),
                                                     .direction = ScrollDirection::kHorizontal});
  const auto isRed = [this](int kind) { return _clubSystem->getClubPraticeRedPointStatus(kind); };
  _tabs = bindWidget<TabBtnWidget>("tabs", {});
  _tabs->initTabBtn(
      {.btnDatas = {{.tabText = Strings::get("Club_Tab_OwnSpots"),
                     .redPointFunc = [=] { return isRed(1) || isRed(2); }},
                    {.tabText = Strings::get("Club_Tab_Boost"), .redPointFunc = [=] { return isRed(3); }}},
       .onClickTab = onTab([this](int tab) { showTab(tab); })});
  _tabs->selectTabByTag(kOwn);
  mapEventListener(EVT_CLUBTRAIN_TRAINHERO_CHANGE, &ClubPracticeMediator::showSpots);
  for (const EventType event : {EVT_CLUBTRAIN_CLOSE_GIVEOTHER_SPEED, EVT_RESET_DONE})
    mapEventListener(event, &ClubPracticeMediator::reloadOthers);
}

void ClubPracticeMediator::showTab(int tab) {
  child("own")->setVisible(tab == kOwn);
  child("others")->setVisible(tab == kOthers);
  if (tab == kOwn) return _clubSystem->requestOwnTrainSpots(bind(&ClubPracticeMediator::showSpots));
  if (!_others) {
    const Ref<Node> panel = ClubPracticeOthersWidget::createWidgetNode();
    child("others")->addChild(panel);
    _others = bindWidget<ClubPracticeOthersWidget>(panel.get());
    _others->setUpData();
  }
  reloadOthers();
}

void ClubPracticeMediator::reloadOthers() {
  if (_others && _clubSystem->getHasJoinClub()) _others->updateView();
}

void ClubPracticeMediator::showSpots() {
  _rows.clear();
  for (const auto& [id, row] : ConfigReader::getDataTable("ClubTrainSpot").entries()) _rows.push_back(row);
  std::ranges::sort(
      _rows, {}, [this](const Value& row) { return std::pair(!findOwnSpot(*_clubSystem, row), row["Order"].asInt()); });
  _table->reloadData(true);
  const ClubTechPoint point = _clubSystem->getTechPoint("Club_Train", ClubRules::kTrainingPoint).value();
  const int64_t hourly = 60 * ClubRules::getExpPerMinute(_developSystem->getPlayer()->getLevel());
  setText("own.txt_rate", Strings::get("Club_Spot_Rate", {{"exp", hourly * (100 + point.percent) / 100}}));
  for (const int kind : {1, 2})
    if (_clubSystem->getClubPraticeRedPointStatus(kind)) _clubSystem->setClubPraticeRedPointStatus(kind);
  _tabs->refreshAllRedPoint();
}

void ClubPracticeMediator::fillSpot(Node* cell, int index) {
  const Value& row = _rows[static_cast<size_t>(index)];
  const ClubTrainSpot* spot = findOwnSpot(*_clubSystem, row);
  if (!spot) return showLockedSpot(cell, row);
  ClubSpotLook::showSpot(cell, *spot);
  const char* tip = !spot->briefInfo ? "Club_Spot_Choose" : spot->canAddExp ? "Club_Spot_Change" : "Club_Spot_Full";
  cell->setText("txt_tip", Strings::get(tip));
  ClubLook::onTap(cell->child("choose"), whileAlive([this, id = spot->id] { chooseTrainee(id); }));
}

void ClubPracticeMediator::showLockedSpot(Node* cell, const Value& row) {
  const bool isForSale = row["Price"].isOn();
  const Value level = Value::map({{"level", row["Level"]}});
  ClubSpotLook::showOnly(cell, isForSale ? "diamondLock" : "levelLock");
  fillCostLine(*this, cell->child("diamondLock.cost"), makeCost(CurrencyIdKind::kDiamond, row["Price"].asInt()),
               {.fontSize = 26});
  cell->setText("txt_tip", Strings::get(isForSale ? "Club_Spot_Open" : "Club_Spot_Level", level));
  ClubLook::onTap(cell->child("choose"),
                  whileAlive([=, this] { isForSale ? askToOpen(row) : ui::toast(*this, "Club_Spot_Level", level); }));
}

void ClubPracticeMediator::askToOpen(const Value& row) {
  const auto open = [this, row] {
    if (getInjector()->getInstance<BagSystem>()->checkCostEnough(CurrencyIdKind::kDiamond, row["Price"].asInt(),
                                                                 Shortage::kTip))
      _clubSystem->requestOpenTrainSpot(row["Id"].asText(), bind(&ClubPracticeMediator::showSpots));
  };
  dispatch(PopupEvent("ClubPracticeSureOpenSlotView",
                      Value::map({{"costAmount", row["Price"]}, {"sureCallBack", toFunction(whileAlive(open))}})));
}

void ClubPracticeMediator::chooseTrainee(const std::string& spotId) {
  Value trainees = Value::list();
  for (const ClubTrainSpot& spot : _clubSystem->getClub()->getClubPractice().getSpots())
    if (spot.briefInfo) trainees.add(Value::map({{"heroId", spot.briefInfo->heroId}}));
  dispatch(PopupEvent("ClubPracticeSelectView", Value::map({{"spotId", spotId}, {"trainHeros", trainees}})));
}
