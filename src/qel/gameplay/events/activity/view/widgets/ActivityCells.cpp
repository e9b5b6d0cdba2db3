/*
 * Fills one row of an event's list from a task or an exchange entry and sends the player's taps as
 * actions of the event. `createWidgetNode` builds the cell, `updateView` turns the data into a
 * `GoalRow`, and `show` puts that on the node "row". Actions go through `send` to
 * `ActivityScreens::act`, which shows the rewards. `_activity` is the event that receives them,
 * and for exchange rows it must be an `ExchangeActivity`.
 */
#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr float kCellRowScale = 1.15f, kCellGap = 6;

std::string describeExchangeLock(const ActivityExchange& entry) {
  const Value& level = entry.config["ClientCondition"]["LEVEL"];
  return level ? Strings::get("Activity_FromLevel", {{"level", level}}) : Strings::get("Activity_NotYet");
}

}  // namespace

Ref<Node> ActivityCellWidget::createWidgetNode(Size size) {
  const Ref<Node> row = Layouts::load("asset/ui/common/goal_row");
  // The row is scaled up by 1.15, so the sizes are divided by that first. A cell of 460 by 121
  // gives a row 400 wide and a frame 100 high, which appear as 460 and 115 and leave a gap of 6.
  GameStyle::resizeWithParts(row.get(), {size.width / kCellRowScale, row->getHeight()});
  // The frame comes after the resize because it takes the row's new width.
  row->child("frame")->setContentSize({row->getWidth(), (size.height - kCellGap) / kCellRowScale});
  row->setName("row");
  row->setScale(kCellRowScale);
  row->setAnchorPoint({0, 0.5f});
  row->setPosition(0, (size.height - kCellGap) / 2);
  Ref<Node> cell = make<Node>();
  cell->setContentSize(size);
  cell->addChild(row);
  return cell;
}

void ActivityCellWidget::show(const GoalRow& goal) { fillGoalRow(*getMediator(), child("row"), goal); }

void ActivityCellWidget::send(int subCommand, Value params, Callback<void()> onDone) {
  ActivityScreens::act(*this, *_activity, subCommand, std::move(params), [onDone](const Value&) { onDone(); });
}

void ActivityTaskCellWidget::updateView(const ActivityTask& task) {
  GoalRow goal = task.describe();
  // A task with `isMain` set is claimed, even if it also has a URL. The handlers copy the id or
  // the URL, as `task` is only a reference and the tap comes later.
  if (goal.isMain) {
    goal.button = Strings::get("RewardBox_Claim");
    goal.onClick = whileAlive([this, id = task.getId()] { send(101, Value::map({{"taskId", id}})); });
  } else if (!task.getDestUrl().empty()) {
    goal.button = Strings::get("Source_Go");
    goal.onClick = whileAlive([this, url = task.getDestUrl()] { openUrl(*this, url); });
  } else {
    goal.note = Strings::get("Goal_NotReached");
  }
  show(goal);
}

void ActivityExchangeCellWidget::updateView(const ActivityExchange& entry) {
  GoalRow goal = withExchangeButton({.title = Strings::get(entry.config["Title"].text()),
                                     .picture = entry.isReminding ? "sign_bell_on.png" : "sign_bell_off.png",
                                     .costs = entry.config["Cost"],
                                     .rewards = entry.config["Target"]},
                                    entry.amount, whileAlive([this, entry] { onClickExchange(entry); }));
  goal.isGray = getExchange().getAffordable(entry) == 0;
  if (!getExchange().isUnlocked(entry)) goal.note = describeExchangeLock(entry);
  show(goal);
  ui::onTap(*this, child("row.picture"), [this, entry] { onClickBell(entry); });
}

void ActivityExchangeCellWidget::onClickExchange(const ActivityExchange& entry) {
  if (!getExchange().isUnlocked(entry)) {
    dispatch(ShowTipEvent(describeExchangeLock(entry)));
    return;
  }
  if (!_bagSystem->checkCostsEnough(entry.config["Cost"], Shortage::kSource)) return;
  const int64_t most = getExchange().getAffordable(entry);
  // With 5 affordable, the player is asked for a number from 1 to 5. With 1 there is nothing to
  // choose, so the request goes out at once.
  if (most <= 1) return exchange(entry.id, 1);
  const std::string tips = Strings::get("Activity_HowMany", {{"name", Strings::get(entry.config["Title"].text())}});
  dispatch(PopupEvent("redeemTimesView", Value::map({{"tips", tips}, {"times", Value::list({1, most})}}),
                      whileAlive([this, id = entry.id](const Value& answer) {
                        // An answer without `times` exchanges nothing.
                        if (answer.has("times")) exchange(id, answer["times"].asInt());
                      })));
}

void ActivityExchangeCellWidget::exchange(const std::string& exchangeId, int64_t times) {
  send(101, Value::map({{"exchangeId", exchangeId}, {"exchangeAmount", times}}));
}

void ActivityExchangeCellWidget::onClickBell(const ActivityExchange& entry) {
  // The old state is copied before sending, and the tip names its opposite: a bell that was on is
  // reported as off.
  send(102, Value::map({{"exchangeId", entry.id}}), [this, wasOn = entry.isReminding] {
    dispatch(ShowTipEvent(Strings::get(wasOn ? "Activity_BellOff" : "Activity_BellOn")));
  });
}
