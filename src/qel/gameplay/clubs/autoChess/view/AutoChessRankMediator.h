#pragma once

#include "qel/gameplay/shared/boards/RankListMediator.h"

class AutoChessSystem;

// The best runs, and the strongest card tables.
class AutoChessRankMediator : public RankListMediator {
 protected:
  RankBoards makeContent(const Value& data) override;

 private:
  RankBoard makeBoard(int rankType, std::string name, std::vector<std::string> columns);
  RankPage getHeldPage(int64_t first) const;

  Inject<AutoChessSystem> _autoChessSystem{this};
  // Whoever opens the popup has just fetched the first page.
  bool _isFirstPage = true;
};
