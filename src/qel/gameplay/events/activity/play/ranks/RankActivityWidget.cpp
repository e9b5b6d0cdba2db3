#include "qel/gameplay/events/activity/play/ranks/RankActivityWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityLines.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int64_t kShownRanks = 50;

constexpr std::pair<std::string_view, std::string_view> kValueIcons[] = {
    {"ACTIVITY_STAGE", "asset/items/icon_choujiangquan.png"},
    {"ARTIFACT_LEVEL_RANK", "asset/items/icon_meigui.png"},
    {"DIAMOND_CONSUME_RANK", "asset/items/icon_diamond_s.png"},
    {"INVITE_RANK", "icon_haoyouyaoqingpaihang_xueyuan.png"},
    {"POWER_HERO_RANK", "img_ss_2.png"},
};

const Value& getContentOf(std::string_view rewardId) {
  return ConfigReader::requireRecordById("Reward", rewardId)["Content"];
}

}  // namespace

void RankActivityWidget::userInject() {
  BaseWidget::userInject();
  showDescription();
  showOwnStanding();
  createTable();
  if (_activity->isRanked())
    _rankSystem->requestSubRankData(_activity->getActivityRankType(), _activity->getRankSubId(), 1, kShownRanks,
                                    bind(&RankActivityWidget::refreshView));
}

RankList& RankActivityWidget::getRankList() const {
  return *_rankSystem->getRankModel()->getRankListByTypeAndSubId(_activity->getActivityRankType(),
                                                                 _activity->getRankSubId());
}

void RankActivityWidget::showDescription() {
  fillActivityPoster(child("head"), *_activity);
  setText("head.txt_name", _activity->getTabName());
  showValueIcon(child("head.value_icon"));
  auto* desc = bindWidget<ActivityDescWidget>("head.desc");
  desc->setDesc({Strings::get(_activity->getDesc()), _activity->getDailyReset(), Strings::get("ActivityCommon_UI05")});
  showRulePanel();
  if (_activity->getUI() == "Task_noTime") return child("head.desc")->setPosition(child("head.time")->getPosition());
  bindWidget<ActivityTimeWidget>("head.time")
      ->setTime({.startTime = _activity->getStartTime(),
                 .endTime = _activity->getShowEndTime(),
                 .title = Strings::get("ActivityCommon_UI03")});
  // A ranking closes a day before its event ends.
  bindWidget<ActivityCountdownWidget>("head.countdown")
      ->setTime({.activityId = _activity->getId(),
                 .title = Strings::get(_activity->isRanked() ? "EventRank_PrizesIn" : "Activity_TimeLeft")});
}

void RankActivityWidget::showRulePanel() {
  for (const Value& key : _activity->getActivityRuleType().items()) {
    const Ref<Node> line = ui::copyOf(child("rules.clone_line"));
    static_cast<Text&>(*line).setString(Strings::get(key.text()));
    child<ListView>("rules.lines")->pushItem(line);
  }
  child("head.btn_rules")->setVisible(_activity->getActivityRuleType().isList());
  child("rules.touch")->setUserValue(kGoesWithBackKey, true);
  for (const char* path : {"head.btn_rules", "rules.touch"})
    child(path)->addTouchEventListener([panel = child("rules")](Node*, TouchEventType type) {
      if (type == TouchEventType::kBegan) panel->setVisible(!panel->isVisible());
    });
}

void RankActivityWidget::showOwnStanding() {
  setText("head.txt_own", Strings::get(_activity->getTitleDesc(), {{"factor1", _activity->getSelfData()}}));
  if (!_activity->isRanked()) return;
  const BaseRankRecord* own = getRankList().getSelfRecord();
  const Value rank = own && own->getRank() > 0 ? Value(own->getRank()) : Value(Strings::get("RankList_NotRanked"));
  setText("head.txt_place", Strings::get("EventRank_Own", {{"rank", rank}}));
}

void RankActivityWidget::showValueIcon(Node* icon) const {
  for (const auto& [type, picture] : kValueIcons)
    if (type == _activity->getActivityType()) static_cast<Image*>(icon)->setPicture(picture);
}

void RankActivityWidget::createTable() {
  const bool isRanked = _activity->isRanked();
  _rows = _activity->getSortActivityList();
  child("heading")->setVisible(isRanked);
  if (!isRanked)
    child("list")->setContentSize(
        {child("list")->getWidth(), child("list")->getHeight() + child("heading")->getHeight()});
  _table = LuaTableView::placeOn(
      child("list"),
      {.cellNumFunc = [count = _rows.size()] { return count; },
       .cellTemplate = Ref<Node>(child(isRanked ? "clone_rank" : "clone_collect")),
       .fillCell = bind(isRanked ? &RankActivityWidget::fillRankRow : &RankActivityWidget::fillCollectRow),
       .viewStyle = TableViewShowStyle::kReboundXCell});
  _table->setName("table");
  _table->reloadDataWithAnim();
}

void RankActivityWidget::refreshView() {
  _rows = _activity->getSortActivityList();
  showOwnStanding();
  _table->reloadData();
}

void RankActivityWidget::fillRankRow(Node* cell, int index) {
  const Value& band = ConfigReader::requireRecordById("RankReward", _rows[index].id);
  const int64_t first = band["Rank"][0].asInt(), last = band["Rank"][1].asInt();
  cell->setText("txt_condition", Strings::get(band["Condition"].text(), {{"Score", band["Score"]}}));
  cell->setText("txt_place", last > 3 ? std::to_string(first) : "");
  cell->child("medal")->removeAllChildren();
  if (last <= 3) ui::addClip(cell->child("medal"), "donghuaNO" + std::to_string(last) + "_paihangbang")->setScale(0.9f);
  const BaseRankRecord* player = nullptr;
  for (int64_t rank = last; rank >= first && !player; --rank) player = getRankList().getRecordByRank(rank);
  showPlayer(cell, player);
  fillRewardRow(*this, cell->child("rewards"), getContentOf(band["Reward"].text()));
}

void RankActivityWidget::showPlayer(Node* cell, const BaseRankRecord* player) {
  cell->child("txt_nobody")->setVisible(!player);
  Node* shown = cell->child("player");
  shown->setVisible(player);
  if (!player) return;
  const Value head = Value::map({{"id", player->getHeadId()}, {"frameId", player->getHeadFrameId()}});
  ui::putInto(shown->child("head"), IconFactory::createPlayerIcon(head), 0.5f);
  GameStyle::textRunHorizontalScrollAction(shown->child<Text>("name.txt_name"), player->getNickName());
  shown->setText("txt_value", FormatNumberToKMB(player->getValue()));
  showValueIcon(shown->child("value_icon"));
  shown->child("own")->setVisible(player->getRid() == _activity->getPlayer()->getRid());
}

void RankActivityWidget::fillCollectRow(Node* cell, int index) {
  const RankActivity::Row& row = _rows[index];
  fillRewardRow(*this, cell->child("rewards"), getContentOf(row.reward));
  cell->setText("txt_desc", Strings::get(_activity->getCellDesc(), {{"factor1", row.score}}));
  auto* held = cell->child<Text>("txt_held");
  held->setString(std::to_string(_activity->getSelfData()));
  // Red is meant also for a score that is just enough.
  held->setTextColor(Color::hex(row.score < _activity->getSelfData() ? 0x52C46D : 0xF15C5C));
  cell->setText("txt_need", "/" + std::to_string(row.score));
  cell->child("img_done")->setVisible(row.status == ActivityTaskStatus::kGet);
  Node* button = cell->child("btn_take");
  button->setVisible(row.status != ActivityTaskStatus::kGet);
  button->setGray(row.status == ActivityTaskStatus::kUnfinish);
  button->setTouchEnabled(row.status == ActivityTaskStatus::kFinishNotGet);
  button->addTouchEventListener(whileAlive([this, score = row.score](Node*, TouchEventType type) {
    if (type == TouchEventType::kBegan) claim(score);
  }));
}

void RankActivityWidget::claim(int64_t score) {
  ActivityScreens::act(*this, *_activity, 101, Value::map({{"index", std::to_string(score)}}),
                       [](const Value&) { qelAudio::play("Se_Effect_Zhaocaimao"); });
}
