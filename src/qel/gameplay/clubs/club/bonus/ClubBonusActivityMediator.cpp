#include "qel/gameplay/clubs/club/bonus/ClubBonusActivityMediator.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/bonus/ActivityClubTaskCellWidget.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/events/activity/ActivityEvents.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"

void ClubBonusActivityMediator::setupView(const Setup& setup) {
  BaseActivityMediator::setupView(setup);
  _activitySystem->requestActicityById(_activity->getId(), {}, false);
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &ClubBonusActivityMediator::onActionDone);
  mapEventListener(EVT_ACTIVITY_REQUESTBYID_SUCC, &ClubBonusActivityMediator::reload);
  mapEventListener(EVT_CLUB_ENTER_SUCC, &ClubBonusActivityMediator::showClub);
  buildHead();
  _table =
      LuaTableView::placeOn(child("main.list"), {.cellNumFunc = whileAlive([this] { return _tasks.size() + 1; }),
                                                 .cellSizeFunc = bind(&ClubBonusActivityMediator::getCellSize),
                                                 .cellAtIndexFunc = bind(&ClubBonusActivityMediator::provideCell)});
  _table->setName("table");
  reload();
}

void ClubBonusActivityMediator::resume() {
  setNotOffset();
  _activitySystem->requestActicityById(_activity->getId(), {}, false);
}

void ClubBonusActivityMediator::buildHead() {
  constexpr float kHeadHeight = 156, kDescRoom = 45;
  _head = Layouts::load("asset/ui/activity/head");
  const float laidOut = _head->getHeight();
  resizeHead(_head.get(), std::max(laidOut, kHeadHeight + fillHead(_head.get()) - kDescRoom));
  showClub();
}

void ClubBonusActivityMediator::showClub() {
  _head->child("top.txt_loop")->setVisible(true);
  _head->setText("top.txt_loop", _clubSystem->getHasJoinClub() ? _clubSystem->getName() : Strings::get("Rank_Text3"));
}

Size ClubBonusActivityMediator::getCellSize(int index) {
  if (index == 0) return _head->getContentSize();
  const int contributors = _tasks[static_cast<size_t>(index - 1)]->getContributionCount();
  return {_head->getWidth(), ActivityClubTaskCellWidget::getHeight(contributors)};
}

// Each row keeps a cell of its own, since there are only a few.
Ref<Node> ClubBonusActivityMediator::provideCell(const Ref<Node>&, int index) {
  if (index == 0) return _head;
  const auto place = static_cast<size_t>(index - 1);
  while (_rows.size() <= place) {
    const Ref<Node> cell = ActivityClubTaskCellWidget::createWidgetNode();
    _rows.push_back(bindWidget<ActivityClubTaskCellWidget>(cell.get(), {_activity}));
  }
  _rows[place]->updateView(*_tasks[place]);
  return Ref<Node>(_rows[place]->getView());
}

void ClubBonusActivityMediator::reload() {
  _tasks = getActivity<ClubBonusActivity>().getSortActivityList();
  _table->reloadData(std::exchange(_keepsOffset, false));
}

void ClubBonusActivityMediator::onActionDone(const Event& event) {
  if (event.getData()["param"]["doActivityType"].asInt() == 101) reload();
}
