/*
 * Lists the goals of one school leaderboard and lets the player claim their rewards. The goals
 * stay in `RankSystem`, and the table reads them by index each time a row is filled. A claim is
 * sent from the row's button; the success event then leads to `onCollected`, which reloads the
 * rows and shows what was won.
 */
#include "qel/gameplay/social/rank/view/SchoolRankRewardMediator.h"

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/social/rank/RankEvents.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/utils/ShortNumber.h"

void SchoolRankRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // Without data, the popup falls back to adventure stars and the title of tab 1.
  _rankType = data["rankType"].asInt32(RankType::kAdventureStars);
  bindFrame(Strings::get("SchoolGoal_Title",
                         {{"name", Strings::get(StringFormat("UniversityKing_Label{}", data["tabIndex"].asInt(1)))}}));
  _table = LuaTableView::placeOn(
      child("main.list"), {.cellNumFunc = whileAlive([this] { return _rankSystem->getRankRewards(_rankType).size(); }),
                           .cellTemplate = Ref<Node>(child("clone_goal")),
                           .fillCell = bind(&SchoolRankRewardMediator::fillGoal),
                           .gap = 4});
  mapEventListener(EVT_RANK_SCHOOL_REWARD_SUC, &SchoolRankRewardMediator::onCollected);
  // The school ranking asks for the goals before it opens this popup, so they are fetched here
  // only if there are none. The answer reloads `_table`, which therefore has to exist by now.
  if (_rankSystem->getRankRewards(_rankType).empty())
    _rankSystem->requestRankRewardInfos(_rankType, whileAlive([this] { _table->reloadData(); }));
}

void SchoolRankRewardMediator::fillGoal(Node* row, int index) {
  const SchoolRankRewardRecord& goal = _rankSystem->getRankRewards(_rankType)[static_cast<size_t>(index)];
  row->setText("txt_goal",
               Strings::get(_rankType == RankType::kAdventureStars ? "SchoolGoal_Stars" : "SchoolGoal_Combat",
                            {{"value", FormatNumberToKMB(goal.getCondition())}}));
  row->child("txt_nobody")->setVisible(goal.getPlayers().empty());
  showFinishers(row->child("heads"), goal);
  fillRewardRow(*this, row->child("rewards"), ConfigReader::getRecordById("Reward", goal.getRewardId())["Content"]);
  // At most one of the three is visible, since each stands for a different status. All are set on
  // every fill, because a row may have shown another goal before.
  row->child("txt_open")->setVisible(goal.getStatus() == kRankRewardReceiveStatus::none);
  row->child("btn_claim")->setVisible(goal.getStatus() == kRankRewardReceiveStatus::canReceive);
  row->child("tick")->setVisible(goal.getStatus() == kRankRewardReceiveStatus::received);
  ui::onTap(*this, row->child("btn_claim"),
            [this, id = goal.getId()] { _rankSystem->requestRankReward(_rankType, id); });
}

void SchoolRankRewardMediator::showFinishers(Node* place, const SchoolRankRewardRecord& goal) {
  // A reused row still has the heads of its former goal.
  place->removeAllChildren();
  for (const SchoolRankTopFive& player : goal.getPlayers()) {
    auto head = make<PlayerHeadWidget>(this);
    head->refresh(Value::map({{"id", player.getHeadId()},
                              {"frameId", player.getHeadFrame()},
                              {"serverParams", Value::map({{"rid", player.getPlayerId()}})}}));
    head->setScale(0.46f);
    // The number of heads already added gives the position: 0, 56, 112 and so on.
    head->setPosition(56 * static_cast<float>(place->getChildren().size()), 0);
    place->addChild(head);
  }
}

void SchoolRankRewardMediator::onCollected(const Event& event) {
  _table->reloadData(true);
  _developSystem->showRewards(event.getData()["rewards"]);
}
