#pragma once

#include "qel/gameplay/shared/boards/RankListMediator.h"

class AutoChessSystem;

// The popup of the two leaderboards: the best runs, and the strongest card tables.
class AutoChessRankMediator : public RankListMediator {
 protected:
  RankBoards makeContent(const Value& data) override;

 private:
  RankBoard makeBoard(int rankType, std::string name, std::vector<std::string> columns);
  RankPage getHeldPage(int64_t first) const;

  Inject<AutoChessSystem> _autoChessSystem{this};
  // True until the first page is shown. That page is already there: it was requested before the popup was opened.
  bool _isFirstPage = true;
};
