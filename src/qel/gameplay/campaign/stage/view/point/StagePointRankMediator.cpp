#include "qel/gameplay/campaign/stage/view/point/StagePointRankMediator.h"

#include "foundation/Format.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/rules/RankType.h"

namespace {

RankRow describeWinner(const Value& row) {
  RankRow winner = RankRow::fromServer(row);
  winner.values.push_back(
      Strings::get("Practice_Seconds", {{"seconds", StringFormat("{:.1f}", row["fightTime"].asNumber() / 1000)}}));
  winner.data = row["teamId"];
  return winner;
}

}  // namespace

RankBoards StagePointRankMediator::makeContent(const Value& data) {
  const std::string pointId = data["pointId"].asText();
  RankBoard board{.columns = {Strings::get("Stage_Rank_Combat"), Strings::get("Stage_Rank_Time")},
                  .mostRows = 20,
                  .emptyText = Strings::get("Stage_Rank_Empty"),
                  .button = Strings::get("Stage_Rank_Replay")};
  board.requestPage = whileAlive([this, pointId](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    _rankSystem->requestPage(RankType::kStagePoint, pointId, first, last,
                             [deliver](const Value& page) {
                               RankPage winners = RankPage::fromServer({}, page["pr"]);
                               if (page["pr"].has("teamId")) winners.own = describeWinner(page["pr"]);
                               for (const Value& row : page["lb"].items()) winners.rows.push_back(describeWinner(row));
                               deliver(winners);
                             },
                             {});
  });
  board.onButton = whileAlive([this, pointId](const RankRow& row) {
    _stageSystem->requestStageRankReport(row.rid, pointId, row.data.asText());
  });
  return {.title = Strings::get("Stage_Rank_Title"), .boards = {board}};
}
