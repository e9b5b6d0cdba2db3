#include "qel/gameplay/events/miniGame/view/rank/MiniGameRankMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/rank/MiniGameRank.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"
#include "qel/gameplay/shared/boards/RankRewardWidget.h"
#include "qel/gameplay/shared/boards/RankRow.h"
#include "qel/gameplay/social/rank/model/MiniGameRankRecord.h"
#include "qel/rules/miniGame/MiniGameRules.h"

namespace {

RankRow toBoardRow(const MiniGameRankRecord& record) {
  return {.rank = record.getRank(),
          .name = record.getPlayerName(),
          .detail = Strings::get("Home_Level", {{"level", record.getLevel()}}),
          .rid = record.getRid(),
          .head = Value::map({{"id", record.getHeadImg()}, {"frameId", record.getHeadFrame()}}),
          .values = {std::to_string(record.getScore())}};
}

}  // namespace

RankBoards MiniGameRankMediator::makeContent(const Value& data) {
  _gameType = data["type"].asText();
  _activityId = data["activityId"].asText();
  _isOfClub = data["evn"] == Value(MiniGameEvn::kClub);
  return {.boards = {{.columns = {Strings::get("MiniGame_Score")},
                      .requestPage = bind(&MiniGameRankMediator::requestPage),
                      .pageSize = MiniGameRank::kPageSize}},
          .onRules = bind(&MiniGameRankMediator::showRankRewards)};
}

MiniGameRank& MiniGameRankMediator::getRank() const {
  return _isOfClub ? _miniGameSystem->getGameByType(_gameType)->getRankList() : _miniGameSystem->getActivityRank();
}

// Delivers the first page at once if the opener has already fetched it. Requests all others.
void MiniGameRankMediator::requestPage(int64_t first, int64_t last, RankBoard::Deliver deliver) {
  const Callback<void()> show = whileAlive([this, deliver] {
    MiniGameRank& rank = getRank();
    rank.takeFresh();
    RankPage page{.own = toBoardRow(*rank.getOwn())};
    for (const Ref<MiniGameRankRecord>& record : rank.getRows()) page.rows.push_back(toBoardRow(*record));
    deliver(page);
  });
  if (first == 1 && getRank().takeFresh())
    show();
  else if (_isOfClub)
    _miniGameSystem->requestClubGameRankData(_gameType, first, last, show);
  else if (!_activityId.empty())
    _miniGameSystem->requestActivityRankData(_activityId, first, last, show);
}

void MiniGameRankMediator::showRankRewards() {
  RankRewardPage page{.ownRank = getRank().getOwn() ? getRank().getOwn()->getRank() : 0};
  if (_isOfClub) {
    page.bands = readRankBands(_miniGameSystem->getGameByType(_gameType)->getConfig()["RankReward"]);
    page.note = Strings::get("MiniGame_PaidWeekly");
  } else if (const BaseActivity* event = _activitySystem->getActivityById(_activityId)) {
    page.bands = readRankBands(event->getActivityConfig()["rankRewards"]);
    page.endsAt = event->getGiftEndTime();
  }
  showPopup(*this, RankRewards{.pages = {page}});
}

RankBoards DeepSeaRankMediator::makeContent(const Value&) {
  const BaseActivity* event = _activitySystem->getActivityByType("DEEPSEA");
  return MiniGameRankMediator::makeContent(
      Value::map({{"evn", MiniGameEvn::kActivity}, {"activityId", event ? event->getId() : ""}}));
}
