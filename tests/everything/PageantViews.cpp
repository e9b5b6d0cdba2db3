#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

// Tells the game, but not the server, that the first round of the running season begins in an hour.
Value beginPreSeason(QelGame& game) {
  const auto system = game.getInjector()->getInstance<BeautyPageantSystem>();
  const auto season = system->calcSeasonData().season;
  if (!season) return {};
  const int64_t now = GameServerAgent::remoteTimestamp();
  int64_t start = now + 3600;
  Value rounds = Value::list();
  for (const std::string& id : season->getContestRoundIds()) {
    Value sides = Value::list();
    for (const int side : {1, 2})
      sides.add(Value::map({{"heroId", season->getContestRound(id)->getPlayerBySideId(side).getHeroId()}}));
    rounds.add(Value::map({{"id", id},
                           {"startTime", start},
                           {"voteTime", start + 3600},
                           {"sleepTime", start + 140400},
                           {"overTime", start + 144000},
                           {"sides", sides}}));
    start += 144000;
  }
  system->synchronize(Value::map({{"crossId", season->getCrossId()},
                                  {"season", season->getSeasonIndex()},
                                  {"startTime", now},
                                  {"endTime", start},
                                  {"rounds", rounds}}));
  return {};
}

Value chooseLeftHeroine(QelGame& game) {
  const auto season = game.getInjector()->getInstance<BeautyPageantSystem>()->calcSeasonData().season;
  if (!season) return parseJson(R"({"roundId":"Round1","sideId":1,"heroId":"H003"})");
  const auto& round = season->getCurrentRound();
  return Value::map({{"roundId", round.getId()}, {"sideId", 1}, {"heroId", round.getPlayerBySideId(1).getHeroId()}});
}

Value chooseFirstClubSlot(QelGame& game) {
  const auto& clubs = game.getInjector()->getInstance<BeautyFansClubSystem>()->getClubs();
  return Value::map({{"id", 1}, {"clubData", clubs.getBeautyFansClubList().front()}});
}

const ViewSample kPageantForeshow("BeautyPageantForeshowView", beginPreSeason);
const ViewSample kPageantPresent("BeautyPageantPresentView", chooseLeftHeroine);
const ViewSample kPageantMembers("beautyFansClubAddFansView", chooseFirstClubSlot);
const ViewSample kPageantRules("BeautyPageantRuleView",
                               parseJson(R"({"titleId":"Flower101_Title_Rule","ruleId":"Flower101_Rule"})"));
const ViewSample kPageantDaily("BeautyPageantDailyRewardView",
                               parseJson(R"({"rewardId":"Pageant_PreSeason","tips":"Once a day.","hasGet":true})"));
const ViewSample kPageantMedals("BeautyPageantMedalRewardView", parseJson(R"({"roundId":"Round1"})"));
const ViewSample kPageantRanks("BeautyPageantRankRewardPopup", parseJson(R"({"roundId":"Round3","showTimer":true})"));
const ViewSample kPageantScore("BeautyPageantScoreRewardPopup", parseJson(R"({"roundId":"Round3"})"));
const ViewSample kPageantFans("BeautyPageantFansRankPopup", parseJson(R"({"roundId":"Round1"})"));
const ViewSample kPageantBuy("BeautyPageantBuyPresentView", parseJson(R"({"itemId":"IM_PageantCrown"})"));

}  // namespace
