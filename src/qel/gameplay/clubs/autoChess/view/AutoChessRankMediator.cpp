#include "qel/gameplay/clubs/autoChess/view/AutoChessRankMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/rules/RankType.h"
#include "qel/utils/ShortNumber.h"

RankBoards AutoChessRankMediator::makeContent(const Value&) {
  return {.boards = {makeBoard(RankType::kAutoChessPass, Strings::get("AutoChess_RankPass"),
                               {Strings::get("AutoChess_Stage"), Strings::get("AutoChess_Combat")}),
                     makeBoard(RankType::kAutoChessCombat, Strings::get("AutoChess_CardTable"),
                               {Strings::get("AutoChess_Power")})}};
}

RankBoard AutoChessRankMediator::makeBoard(int rankType, std::string name, std::vector<std::string> columns) {
  const auto requestPage = [this, rankType](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    if (std::exchange(_isFirstPage, false) && _autoChessSystem->getHeldRankType() == rankType)
      return deliver(getHeldPage(first));
    _autoChessSystem->requestRankList(rankType, first, last, whileAlive([=, this] { deliver(getHeldPage(first)); }));
  };
  return {.name = std::move(name),
          .columns = std::move(columns),
          .requestPage = requestPage,
          .pageSize = AutoChessRankList::getRequestRankCountPerTime(),
          .mostRows = AutoChessRankList::getMaxCount()};
}

RankPage AutoChessRankMediator::getHeldPage(int64_t first) const {
  const auto toRow = [this](const AutoChessRankRecord& record) {
    RankRow row = RankRow::fromServer(record.getRow());
    if (_autoChessSystem->getHeldRankType() == RankType::kAutoChessPass)
      row.values.push_back(FormatNumberToKMB(record.getStageCombat()));
    return row;
  };
  const AutoChessRankList& list = _autoChessSystem->getAutoChess().getRankList();
  RankPage page;
  for (int64_t rank = first; rank < first + list.getRequestRankCountPerTime() && list.getRecordByRank(rank); ++rank)
    page.rows.push_back(toRow(*list.getRecordByRank(rank)));
  if (list.getSelfRecord()) page.own = toRow(*list.getSelfRecord());
  return page;
}
