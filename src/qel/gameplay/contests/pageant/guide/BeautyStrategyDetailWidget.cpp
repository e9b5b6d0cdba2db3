/*
 * Rebuilds the list on a heroine's page from her entry and the player's statuses. Each call of
 * show empties the view and fills it with copies of template panels: a title and information
 * lines, then a second title and a row per task. A task's number travels from its row's name
 * through the tap callback to playStamp, which finds the row by that name. A stamp therefore has
 * to follow the rebuild, or the row it animates is thrown away.
 */
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyDetailWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyEntry.h"

void BeautyStrategyDetailWidget::show(const BeautyStrategyEntry& entry) {
  getView()->removeAllChildren();
  addTitle("GuildFlower_Information_Title");
  for (const Value& textId : entry.getInformation().items()) {
    const Ref<Node> line = ui::copyOf(_options.templates->child("descpanel"));
    line->setText("label", Strings::get(textId.text()));
    getView()->addChild(line);
  }
  addTitle("GuildFlower_Stage_Title");
  // The love texts set the number of rows, while the statuses are sized by "Stages". The config
  // must give each love text a stage and a reward, since addTask doesn't check the index.
  for (size_t index = 0; index < entry.getLoveText().size(); ++index) addTask(entry, index);
  if (auto* list = dynamic_cast<ListView*>(getView())) list->jumpToItem(0);
}

void BeautyStrategyDetailWidget::addTitle(const char* textId) {
  const Ref<Node> title = ui::copyOf(_options.templates->child("titlepanel"));
  title->setText("label", Strings::get(textId));
  getView()->addChild(title);
}

void BeautyStrategyDetailWidget::addTask(const BeautyStrategyEntry& entry, size_t index) {
  const int task = static_cast<int>(index) + 1, status = entry.getStatusList()[index];
  // A taken reward implies a reached stage, so isPassed covers both states, while the button below
  // shows for canGet alone.
  const bool isTaken = status == strategyStatus::alreadyGet, isPassed = isTaken || status == strategyStatus::canGet;
  const Ref<Node> row = ui::copyOf(_options.templates->child("strategypanel"), StringFormat("task_{}", task));
  getView()->addChild(row);
  row->setText("titleBg.titleText", Strings::get(StringFormat("GuildFlower_Stage_Text{}", task)));
  const Value stage = Value::map({{"stage", entry.getLoveCondition(index).describe()}});
  auto* description = row->child<Text>("descText");
  description->setString(isTaken ? Strings::get("GuildFlower_Stage_Reach", stage) +
                                       Strings::get(entry.getLoveText()[index].text())
                                 : Strings::get(isPassed ? "GuildFlower_Stage_Open" : "GuildFlower_Stage_None", stage));
  description->setTextColor(Color::hex(isPassed ? 0x1d9673 : 0xe4403e));
  row->setText("rewardText", Strings::get(StringFormat("GuildFlower_Stage_Reward{}", task)));
  showRewards(row->child("rewardPanel"), entry.getLoveRewardList()[index], isTaken);
  row->child("getRewardImg")->setVisible(isTaken);
  row->child("getBtn")->setVisible(status == strategyStatus::canGet);
  // The line separates a row from the next, so the last row has none: with 3 tasks, index 2 gives
  // 3 < 3.
  row->child("lineImg")->setVisible(index + 1 < entry.getLoveText().size());
  ui::onTap(
      *this, row->child("getBtn"), [this, task] { _options.onClickGetReward(task); }, "Se_Click_Open_1");
}

void BeautyStrategyDetailWidget::showRewards(Node* place, const Value& rewardId, bool isTaken) {
  constexpr float kStep = 57;
  for (const Value& reward : ConfigReader::getRecordById("Reward", rewardId.asText())["Content"].items()) {
    const Ref<Node> slot = make<Node>();
    // The children already in place give the position, so it must be read before the slot is
    // added: 0, then 57, then 114.
    slot->setPosition(kStep * static_cast<float>(place->getChildren().size()), 0);
    place->addChild(slot);
    ui::showReward(*this, slot.get(), reward, 0.5f);
    if (isTaken) slot->addChild(make<Image>("img_gonglue_tick.png"));
  }
}

// Shrinks the mark from 2.5 times its size to normal. It doesn't make the mark visible; addTask
// does that once the status is alreadyGet.
void BeautyStrategyDetailWidget::playStamp(int task) {
  Node* stamp = getView()->child(StringFormat("task_{}.getRewardImg", task));
  if (!stamp) return;
  stamp->setScale(2.5f);
  stamp->runAction(act::easeIn(act::scaleTo(0.2f, 1), 2));
}
