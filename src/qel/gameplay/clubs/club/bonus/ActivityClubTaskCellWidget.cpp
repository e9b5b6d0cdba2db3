#include "qel/gameplay/clubs/club/bonus/ActivityClubTaskCellWidget.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/model/ClubActivityTask.h"
#include "qel/utils/links/UrlEntryManage.h"

namespace {

constexpr int kNamesALine = 3;
constexpr float kNameLine = 21, kNameWidth = 170, kTaskGap = 4, kTaskInset = 8;

}  // namespace

Ref<Node> ActivityClubTaskCellWidget::createWidgetNode() {
  const Ref<Node> cell = Layouts::load("asset/ui/club/bonus_row");
  const Ref<Node> row = Layouts::load("asset/ui/common/goal_row");
  GameStyle::resizeWithParts(row.get(), {cell->getWidth(), row->getHeight()});
  row->setName("row");
  row->child("frame")->setVisible(false);
  cell->addChild(row);
  return cell;
}

float ActivityClubTaskCellWidget::getHeight(int contributors) {
  return contributors == 0 ? 124 : 130 + kNameLine * static_cast<float>((contributors - 1) / kNamesALine);
}

void ActivityClubTaskCellWidget::updateView(const ClubActivityTask& task) {
  const float width = getView()->getWidth(), height = getHeight(task.getContributionCount());
  const float rowBottom = height - kTaskInset - child("row")->getHeight();
  getView()->setContentSize({width, height});
  child("ground")->setContentSize({width, height - kTaskGap});
  child("row")->setPosition(0, rowBottom);
  showContributors(task.getContributors(), rowBottom);

  const Value& target = task.getCondition()[0]["target"];
  child("txt_own")->setPosition(230, rowBottom + 28);
  setText("txt_own", Strings::get("ClubBonus_Own", {{"count", task.getOwnValue()}, {"target", target}}));
  const auto claim = [this, id = task.getId()] { send(101, Value::map({{"taskId", id}})); };
  const auto go = [this, url = task.getDestUrl()] { openUrl(*this, url); };
  show(withTaskButton({.title = Strings::get(task.getDesc(), {{"members", task.getTargetValue()}, {"target", target}}),
                       .current = task.getCurrentValue(),
                       .target = task.getTargetValue(),
                       .rewards = task.getConfig()["Reward"],
                       .isDone = task.getStatus() == ActivityTaskStatus::kGet},
                      whileAlive(claim), whileAlive(go)));
}

void ActivityClubTaskCellWidget::showContributors(const std::vector<std::string>& names, float top) {
  child("names")->removeAllChildren();
  for (size_t i = 0; i < names.size(); ++i) {
    const Ref<Node> label = child("clone_name")->clone();
    static_cast<Text&>(*label).setString(names[i]);
    label->setVisible(true);
    label->setPosition(kNameWidth * static_cast<float>(i % kNamesALine),
                       top - 6 - kNameLine * static_cast<float>(i / kNamesALine));
    child("names")->addChild(label);
  }
}
