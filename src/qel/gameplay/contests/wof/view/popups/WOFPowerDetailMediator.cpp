#include "qel/gameplay/contests/wof/view/popups/WOFPowerDetailMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/WOFEvents.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTaskBook.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/view/WOFQuestion.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFPowerDetailMediator::enterWithData(const Value& data) {
  constexpr int kBoxes = 12;
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("WOF_Domain"));
  bindWidget<ThreeLevelMainButton>("main.btn_all", {.text = Strings::get("WOF_POWER_BTN_CHOOSE_ALL"),
                                                    .onClick = bind(&WOFPowerDetailMediator::onClickChooseAll)});
  for (int number = 1; number <= kBoxes; ++number) addBox(number);
  Countdown::start(child<Text>("main.head.txt_season"),
                   {.endsAt = getGame().getWOFMap().getMapInf().getSeasonEndMs() / 1000,
                    .format = Strings::get(
                        "WOF_Season", {{"bosses", getGame().getWOFMap().getBeatenBossCount()}, {"time", "${time}"}})});
  mapEventListener(EVT_WOF_CELLS_CHANGE, &WOFPowerDetailMediator::refreshRows);
  mapEventListener(EVT_WOF_SYNC_DIFF, &WOFPowerDetailMediator::onSynchronized);
  rebuildRows();
}

void WOFPowerDetailMediator::addBox(int number) {
  constexpr const char* kLabels[] = {"WOF_POWER_BASE", "WOF_Fort", "WOF_POWER_BOSS", "WOF_POWER_GRID"};
  const int kind = std::min(number, 4), level = 13 - number;
  const Ref<Node> node = ui::copyOf(child("main.box"));
  node->setName(std::to_string(number));
  node->setPosition((number - 1) / 6 * node->getWidth(), -((number - 1) % 6 + 1) * node->getHeight());
  node->setText("txt_name", Strings::get(kLabels[kind - 1], {{"level", level}}));
  child("main.boxes")->addChild(node);
  auto* check = node->child<CheckBox>("check");
  check->setSelected(number == 1);
  check->setChangeHandler(whileAlive([this](bool) { rebuildRows(); }));
  _boxes.push_back({static_cast<GridType>(kind), level, check});
}

void WOFPowerDetailMediator::onClickChooseAll() {
  for (const Box& box : _boxes) box.check->setSelected(true);
  rebuildRows();
}

void WOFPowerDetailMediator::onSynchronized(const Event& event) {
  if (event.getData()["d"]["schedules"] || event.getData()["del"]["schedules"]) refreshRows();
}

// Updates the rows. The list stays as far from its top as before.
void WOFPowerDetailMediator::refreshRows() {
  auto* list = child<ListView>("main.list");
  const float shown = list->getInnerContainerPosition().y + list->getInnerContainerSize().height;
  rebuildRows();
  list->scrollToPosition({0, shown - list->getInnerContainerSize().height}, 0);
}

WOFPowerDetailMediator::GridType WOFPowerDetailMediator::getGridType(WOFCell cell) const {
  const WOFBuilding* building = getGame().getWOFMap().getMapBuilding(cell);
  if (!building) return GridType::kGridType;
  if (building->getType() == WOFBuildingType::kBase) return GridType::kBaseType;
  return building->getType() == WOFBuildingType::kFort ? GridType::kFortType : GridType::kBossType;
}

void WOFPowerDetailMediator::rebuildRows() {
  const WOFMap& map = getGame().getWOFMap();
  const std::vector<const WOFGrid*> own = map.getGridsByRid(map.getMapInf().getRid());
  auto* list = child<ListView>("main.list");
  list->removeAllItems();
  for (const Box& box : _boxes)
    for (const WOFGrid* grid : own) {
      if (!box.check->isSelected() || getGridType(grid->getLogicPos()) != box.type) continue;
      if (box.type == GridType::kGridType && grid->getGridProtype()->getLevel() != box.level) continue;
      const Ref<Node> row = ui::copyOf(child("main.cell"));
      list->pushItem(row);
      row->child("shade")->setVisible(list->getItems().size() % 2 == 0);
      fillRow(row.get(), *grid);
    }
  showEmptyNote(child("main.empty"), list->getItems().empty() ? Strings::get("WOF_Domain_None") : "");

  std::string yield;
  const Value amounts = getGame().getYield(own);
  for (const Value& amount : amounts.items())
    yield +=
        StringFormat("   {} +{}", Strings::get(ConfigReader::getRecordById("Item", amount["id"].text())["Name"].text()),
                     amount["amount"].asInt());
  setText("main.head.txt_yield", Strings::get(yield.empty() ? "WOF_Domain_NoYield" : "WOF_Domain_Yield") + yield);
}

void WOFPowerDetailMediator::fillRow(Node* row, const WOFGrid& grid) {
  constexpr const char* kNames[] = {"WOF_POWER_CITY_NAME", "WOF_Fort", "WOF_POWER_BOSS", "WOF_POWER_GRID_NAME"};
  const WOFCell cell = grid.getLogicPos();
  const GridType type = getGridType(cell);
  row->setText("txt_name", Strings::get(kNames[static_cast<int>(type) - 1]));
  row->setText("txt_level", type == GridType::kGridType
                                ? Strings::get("WOF_POWER_GRID_LEVEL", {{"level", grid.getGridProtype()->getLevel()}})
                                : "");
  row->setText("txt_pos", Strings::get("WOF_POWER_GRID_POS", {{"posX", cell.x}, {"posY", cell.y}}));
  row->child("btn_give_up")->setGray(type == GridType::kBaseType || type == GridType::kBossType);
  row->child<Image>("img_icon")->setPicture(getIcon(grid));
  WOFOnRelease(row->child("txt_pos"), whileAlive([this, cell] { onClickPosition(cell); }));
  WOFOnRelease(row->child("btn_give_up"), whileAlive([this, cell] { onClickGiveUp(cell); }));
  WOFOnRelease(row->child("btn_cancel"), whileAlive([this, cell] { onClickCancel(cell); }));
  showGivingUp(row, getGame().getWOFTaskBook().getGiveUpTaskByPos(cell));
}

// Shows whether the cell is being given up. At 0 the countdown waits for the server to end the task.
void WOFPowerDetailMediator::showGivingUp(Node* row, const WOFScheduleTask* task) {
  row->child("btn_give_up")->setVisible(task == nullptr);
  row->child("btn_cancel")->setVisible(task != nullptr);
  if (!task) return;
  WOFRunEverySecond(row, [row, endMs = task->getEndTime()] {
    const int64_t left = WOFGetSecondsLeft(endMs);
    row->setText("btn_cancel.txt_time", WOFGetTimeText(std::max<double>(0, left)));
    return left > 0;
  });
}

std::string WOFPowerDetailMediator::getIcon(const WOFGrid& grid) const {
  const WOFBuilding* building = getGame().getWOFMap().getMapBuilding(grid.getLogicPos());
  const std::string subType = building ? building->getSubType() : grid.getGridProtype()->getSubType();
  for (const Value& entry : WOFRules::getSetting("SummaryFieldType").items())
    if (entry["type"] == subType) return entry["icon"].asText();
  return "img_DDT_30.png";
}

void WOFPowerDetailMediator::onClickGiveUp(WOFCell cell) {
  const WOFScheduleTaskBook& tasks = getGame().getWOFTaskBook();
  const bool hasTask = tasks.getGiveUpTaskByPos(cell) || tasks.getTaskByPos(WOFScheduleTaskType::kBuildFort, cell);
  const GridType type = getGridType(cell);
  if (hasTask || !getGame().getWOFMap().isOwn(cell) || type == GridType::kBaseType || type == GridType::kBossType)
    dispatch(ShowTipEvent(Strings::get("WOF_CANT_GIVE_UP_TIP")));
  else if (const Ref<WOFMapWidget> widget = getMapWidget())
    widget->getWOFContext().delegate.onTouchGiveUp(cell);
}

void WOFPowerDetailMediator::onClickCancel(WOFCell cell) {
  if (const WOFScheduleTask* task = getGame().getWOFTaskBook().getGiveUpTaskByPos(cell))
    _wOFSystem->requestCancelSchedule(task->getId());
}

void WOFPowerDetailMediator::onClickPosition(WOFCell cell) {
  const std::string question = Strings::get("WOF_POWER_GO_POS", {{"posX", cell.x}, {"posY", cell.y}});
  dispatch(WOFQuestion("wofOneStrNoticeView", Strings::get("WOF_GOTO_ALERT_SURE"), question, whileAlive([this, cell] {
                         if (const Ref<WOFMapWidget> widget = getMapWidget()) widget->goToLogic(cell);
                         close();
                       })));
}
