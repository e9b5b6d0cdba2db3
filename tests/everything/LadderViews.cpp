#include "foundation/Json.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

Value describeLadderRival() {
  return parseJson(R"({"rid":"rival","nickname":"AutumnSparrow","headImg":"H003","level":48,"grade":11})");
}

const Player& getLadderPlayer(QelGame& game) { return *game.getInjector()->getInstance<DevelopSystem>()->getPlayer(); }

Value knowLadderSeason(QelGame& game) {
  LadderSeason& season = *game.getInjector()->getInstance<LadderMatchSystem>()->getLadderSeason();
  season.synchronize(parseJson(R"({"rtpkInfo":{"grade":10,"score":980},"season":
      {"id":39,"configId":"Theme_School","startDate":"2026-12-14","endDate":"2027-01-10","state":1}})"));
  season.syncRival(Value::map({{"rival", describeLadderRival()}}), getLadderPlayer(game));
  return {};
}

// Returns the data for the team-up's view after the first `picks` heroes were picked.
template <size_t picks>
Value pickLadderHeroes(QelGame& game) {
  knowLadderSeason(game);
  Value pool = Value::list();
  for (const auto& [id, hero] : ConfigReader::getDataTable("RTPKHeroBase").entries().first(20)) pool.add(id);
  const std::string& rid = getLadderPlayer(game).getRid();
  const Ref<LadderController> controller = game.getInjector()->getInstance<LadderController>();
  controller->bankpickStart(Event(EVT_LADDER_BANPICK_START, Value::map({{"heroes", pool}, {"turn", rid}})));
  for (size_t i = 0; i < picks; ++i) controller->getModel()->pickHero(i % 2 ? rid : "rival", pool[i * 7 % 20].asText());
  return controller->makeTeamUpData();
}

Value enterSampleRoom(QelGame& game) {
  const Player& player = getLadderPlayer(game);
  const Value host = parseJson(R"({"host":true,"id":"rival","nickName":"AutumnSparrow","avatar":"H003"})");
  const Value guest = Value::map(
      {{"id", player.getRid()}, {"nickName", player.getNickName()}, {"avatar", "H002"}, {"state", GuestState::kReady}});
  game.getInjector()->getInstance<FriendPvpSystem>()->getFriendPvp()->synchronize(
      Value::map({{"playerInfo", Value::list({host, guest})}}));
  return {};
}

Value makeSparringRival() {
  const auto record = make<PlayerShowInfo>();
  record->sync(PlayerInfoConfig::getTextDataByShowType(PlayerInfoShowEvn::kCommon));
  return record;
}

const ViewSample kLadderMatch("ladderMatch", knowLadderSeason);
const ViewSample kLadderPicks("ladderBanpickView", pickLadderHeroes<7>);
const ViewSample kLadderLoading("ladderLoadingView", pickLadderHeroes<16>);
const ViewSample kLadderTeamUp("ladderEmbattleView", pickLadderHeroes<16>);
const ViewSample kLadderNewSeason("ladderNewSeasonView", knowLadderSeason);
const ViewSample kLadderTheme("ladderThemeView", knowLadderSeason);
const ViewSample kLadderGradeChange("ladderGradeChangeView",
                                    [](QelGame& game) { return knowLadderSeason(game).set("status", "up"); });
const ViewSample kLadderResult("ladderResultView", [](QelGame& game) {
  Value result = parseJson(R"({"isWin":true,"scoreChange":34,"rewards":[{"code":"IR_RTPK","amount":30}]})");
  return knowLadderSeason(game).set("resultData", result.set("rival", describeLadderRival()));
});
const ViewSample kLadderNetTips("RTPVPNetTipsView", Value::map({{"netDelay", 240}}));

const ViewSample kFriendRoom("FriendPvpView", enterSampleRoom);
const ViewSample kFriendInvitation("FriendPvpInviteView", describeLadderRival());
const ViewSample kFriendResult("rtpvpResult", [](QelGame&) {
  return Value::map({{"isPass", Value::map({{"winner", "rival"}, {"rival", describeLadderRival()}})}});
});
const ViewSample kSparring("FriendPkTeamView", [](QelGame&) { return makeSparringRival(); });
const ViewSample kSparringResult("FriendPkResultView", [](QelGame&) {
  return Value::map({{"result", true}, {"record", makeSparringRival()}});
});

}  // namespace
