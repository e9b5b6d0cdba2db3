#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"
#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"

// Made-up content, with which the gallery shows the screens that many modes use.
namespace SharedSamples {

Value makeRewards(int64_t size);
RankBoard makeBoard(const std::string& name);
RankRewardPage makeRewardPage(const std::string& name);
RankBoards makeBoards();
RankRewards makeRankRewards();
BuyTimes makeBuyTimes();
BeforeAfter makeBeforeAfter();
BattleReport makeVictory();
BattleReport makeDuel(bool hasWon);

}  // namespace SharedSamples
