/*
 * Builds one page of rank bands for a round and marks the player's own rank on it. The page can be
 * built from ranks already in the model. If the player has given something in the round, both
 * sides' ranks are also requested, and each reply builds the page anew.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantRankRewardPopup.h"

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/rules/PageantRules.h"

void BeautyPageantRankRewardPopup::enterWithData(const Value& data) {
  PageantPopup::enterWithData(data);
  const BeautyPageantRound* round = _season ? _season->getContestRound(data["roundId"].text()) : nullptr;
  // With a score of 0 findOwnRank() returns 0 anyway, so asking the server would change nothing.
  if (!round || round->getScore() == 0) return;
  const Callback<void()> showOwnRank = whileAlive([this, data] {
    _content = makeContent(data);
    showPage(0);
  });
  // Asks for rank 1 only, since what matters is the player's own record. The replies come one by
  // one, so after the first the page may know just one side's rank.
  for (const int side : PageantRules::kSides)
    _system->sendFansRankRequest(_season->getFansRankType(),
                                 PageantRules::getFansId(round->getPlayerBySideId(side).getHeroId(), round->getId()), 1,
                                 1, showOwnRank);
}

RankRewards BeautyPageantRankRewardPopup::makeContent(const Value& data) {
  const std::string roundId = data["roundId"].asText();
  RankRewardPage page{.bands = readRankBands(ConfigReader::getRecordById("FlowerRound", roundId)["RankReward"])};
  if (const BeautyPageantRound* round = _season ? _season->getContestRound(roundId) : nullptr) {
    page.ownRank = findOwnRank(*round);
    // The end time is set only if the opener asked for it and the vote still runs by the server's
    // clock.
    if (data["showTimer"].isOn() && GameServerAgent::remoteTimestamp() < round->getSleepTime())
      page.endsAt = round->getSleepTime();
  }
  // The last band's configured end is replaced by 0. The check matters because back() on an empty
  // vector is undefined.
  if (!page.bands.empty()) page.bands.back().last = 0;
  return {.title = Strings::get(
              StringFormat("Flower101_UI_GotoRankReward_{}", BeautyPageantSystem::getRoundCategory(roundId))),
          .pages = {page}};
}

int64_t BeautyPageantRankRewardPopup::findOwnRank(const BeautyPageantRound& round) {
  int64_t best = 0;
  for (const int side : PageantRules::kSides) {
    const std::string subId = PageantRules::getFansId(round.getPlayerBySideId(side).getHeroId(), round.getId());
    const BaseRankRecord* own =
        _rankSystem->getRankModel()->getRankListByTypeAndSubId(_season->getFansRankType(), subId)->getSelfRecord();
    // Ranks of 0 are skipped and the smallest wins: 12 on one side and 5 on the other give 5.
    if (own && own->getRank() > 0 && (best == 0 || own->getRank() < best)) best = own->getRank();
  }
  return round.getScore() > 0 ? best : 0;
}
