#include <gmock/gmock.h>

#include <filesystem>

#include "database/DataReader.h"
#include "dev/console/DebugBox.h"
#include "dev/console/entries/AttrReport.h"
#include "engine/files/Files.h"
#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Json.h"
#include "foundation/TimeUtil.h"
#include "host/App.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/ConsoleProtocol.h"
#include "qel/rules/RankType.h"
#include "qel/rules/ServerProtocol.h"
#include "qel/rules/strength/Strength.h"
#include "server/console/ConsoleCommand.h"
#include "server/features/campaign/stage/Campaign.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"
#include "server/features/contests/tournament/Heats.h"
#include "server/world/Calendar.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"
#include "tests/support/PlayingTest.h"

using testing::HasSubstr;

namespace {

constexpr const char* kConsoleKey = "sixteen-letters-or-more";

class ConsoleTest : public PlayingTest {
 protected:
  ConsoleTest() : PlayingTest(kVeteran) { server->setConsoleKey(kConsoleKey); }
  ~ConsoleTest() override { box->dispose(); }

  // Gives the log's last line.
  DebugBox::LogLine use(std::string_view name, std::string_view typed = "{}") {
    box->use(box->getEntry(name), parseJson(typed));
    waitForServer();
    return box->getLog().empty() ? DebugBox::LogLine() : box->getLog().back();
  }
  void pressF12() {
    Stage::key(DebugBox::kKeyF12, true);
    Stage::key(DebugBox::kKeyF12, false);
  }
  int64_t get(std::string_view path) { return player().get(path).asInt(); }

  Ref<DebugBox> box = DebugBox::attach(*game().getInjector(), kConsoleKey);
};

// A connection of its own, logged in as somebody new.
class Stranger {
 public:
  Stranger(GameServer& server, const std::string& address)
      : _line(MessageConnection::connect(address, server.getGamePort())) {
    const Accounts::Access access = Accounts::letIn(server, "stranger");
    _line->onMessage = [this](std::string_view message) { _answer = parseJson(message); };
    TestServer::travelUntil([&] { return _line->isOpen(); });
    ask(ServerProtocol::kLogin, Value::map({{"token", access.token}, {"session", "s"}}));
    ask(ServerProtocol::kPlayerData, Value::map({{"token", access.token}, {"rid", access.rid}}));
  }
  int64_t ask(int operation, const Value& params) {
    _answer = {};
    _line->send(writeJson(Value::map({{"op", operation}, {"seq", ++_seq}, {"params", params}})));
    TestServer::travelUntil([&] { return _answer.has("resCode") || !_line->isOpen(); });
    return _answer["resCode"].asInt(-1);
  }
  int64_t unlock(std::string_view key) { return ask(ConsoleProtocol::kUnlock, Value::map({{"key", key}})); }
  int64_t command(const Value& op) { return ask(ConsoleProtocol::kCommand, Value::map({{"op", op}})); }
  bool isCutOff() const {
    return TestServer::travelUntil([&] { return !_line->isOpen(); });
  }

 private:
  Ref<MessageConnection> _line;
  Value _answer;
  int _seq = 0;
};

}  // namespace

TEST(ConsoleRightTest, OnlyTheKeyFromThisMachineOpensAnyCommand) {
  TestServer server({.isPublic = true});
  Stranger stranger(*server, "127.0.0.1");
  EXPECT_EQ(stranger.unlock(""), GS_NOT_ALLOWED) << "a server without a key";
  server->setConsoleKey(kConsoleKey);
  for (const auto& command : ConsoleCommand::kRun.getAll()) EXPECT_EQ(stranger.command(command.key), GS_NOT_ALLOWED);
  EXPECT_EQ(stranger.unlock("sixteen-letters-or-less"), GS_NOT_ALLOWED);
  EXPECT_EQ(stranger.command(255), GS_NOT_ALLOWED);
  EXPECT_EQ(stranger.unlock(kConsoleKey), GS_SUCCESS);
  EXPECT_EQ(stranger.command(255), GS_SUCCESS);
  EXPECT_EQ(stranger.command(999), ConsoleProtocol::kUnknownOp);
  stranger.unlock("a third wrong one");
  EXPECT_TRUE(stranger.isCutOff());

  EXPECT_EQ(Stranger(*server, "127.0.0.1").command(255), GS_NOT_ALLOWED) << "the next login has no right";
  if (const std::string outside = app::getDevice()->getIpAddress(); !outside.empty() && !outside.starts_with("127.")) {
    EXPECT_EQ(Stranger(*server, outside).unlock(kConsoleKey), GS_NOT_ALLOWED);
  }
}

TEST_F(ConsoleTest, TheBoxFindsAnEntryTakesItsValuesAndLogsTheAnswer) {
  EXPECT_FALSE(box->isOpen());
  pressF12();
  type("console.sheet.search.field", "item COUNT");
  EXPECT_EQ(Stage::getNotificationNode()->findDescendant("PassArena"), nullptr);
  tap("console.sheet.entries.AddGoodsDV");
  type("console.sheet.form.fields.itemId.input.field", "IR_Gold");
  const int64_t gold = count("IR_Gold");
  tapAndWait("console.sheet.form.btn_use");
  EXPECT_EQ(count("IR_Gold"), gold + 1);
  EXPECT_EQ(text("console.sheet.log.line1"), "AddGoodsDV: IR_Gold: " + std::to_string(gold + 1));

  EXPECT_THAT(use("AddGoodsDV", R"({"itemId":"IR_Gold","count":"-1"})").text, HasSubstr("from 1 to 9999999"));
  EXPECT_THAT(use("AddGoodsDV", R"({"itemId":"nothing"})").text, HasSubstr("such as"));
  EXPECT_TRUE(box->getLog().back().isRefusal);
  use("AddGoodsDV", R"({"itemId":"IR_Gold","count":"many"})");
  EXPECT_EQ(toast(), "count must be a number");
  EXPECT_EQ(count("IR_Gold"), gold + 1);
  takePicture();

  server->stop();
  server->start();
  EXPECT_FALSE(use("AddGoodsYJ").isRefusal) << "it unlocks again";
  tap("console.tab");
  EXPECT_FALSE(box->isOpen());
}

// In this order each finds what it needs.
TEST_F(ConsoleTest, EveryEntryOfTheServerHasItsEffect) {
  using namespace tournament;
  const auto mails = [&] { return Mail::list(player()).size(); };
  const auto heat = [&] { return *Heats::findOnShow(player()); };
  const auto rank = [&] { return ArenaLadder::getRank(player()); };
  const auto leader = [&] { return Townsfolk::find(ArenaLadder::open(*server).findAt(1)->id); };
  const auto piece = [&] { return player()["develop"]["equips"][player().get("develop.heroes.H001.equips.1").text()]; };
  const auto practice = [&](size_t index) {
    return player()["stagePractice"]["points"][DataReader::getDataTable("StagePracticePoint").entries()[index].key];
  };
  int64_t before = 0;
  const auto grows = [&](auto measure) { return [&, measure] { return static_cast<int64_t>(measure()) > before; }; };
  struct Case {
    const char* name;
    Callback<bool()> holds;
    const char* typed = "{}";
    Callback<void()> prepare;
  };
  const Case cases[] = {
      {"ClearBag", [&] { return count("IM_EquipDraw") == 0 && count("IR_Gold") > 0; }},
      {"AddEquipExpItem", [&] { return count("IM_SoulCrystal") == 9999999; }},
      {"AddEquipStarSSR", [&] { return count("IM_EquipStoneSSR") == 1; }},
      {"AddEquipStarUR", [&] { return count("IM_EquipStoneUR") == 1; }},
      {"AddEquipDrawItem", [&] { return count("IM_EquipDraw") == 1; }},
      {"AddAllItems", [&] { return count("IM_EquipDraw") == 101; }},
      {"AddAllExhibitionItems", [&] { return count("Card_H004") == 100; }},
      {"AddGoodsCP", [&] { return count("Card_H004") == 200; }},
      {"SetItems", [&] { return count("IR_Gold") == 0; }, R"({"itemId":"IR_Gold","count":0})"},
      {"AddGoodsYJ", [&] { return count("IR_Gold") == 1'000'000; }},
      {"OpenAllBackground", [&] { return player()["hasAllBackgrounds"].isOn(); }},
      {"AddConfigMail", grows(mails), "{}", [&] { before = static_cast<int64_t>(mails()); }},
      {"AddSystemMail", grows(mails), "{}", [&] { ++before; }},
      {"AddAllEquipment", grows([&] { return player()["develop"]["equips"].size(); }), "{}",
       [&] { before = static_cast<int64_t>(player()["develop"]["equips"].size()); }},
      {"WearEquipment", [&] { return piece()["owner"] == "H001"; }},
      {"StrengthenAllEquipment", [&] { return piece()["level"].asInt() >= 20; }},
      {"StrengthenEquipment", [&] { return piece()["level"].asInt() > 29; }},
      {"ChangeStage",
       [&] { return Campaign::isPassed(player(), "M04P08") && !Campaign::isPassed(player(), "M05P01"); }},
      {"AddStageRank", [&] { return Board(*server, RankType::kStagePoint, "M01P02").findAt(3)->score == 5; },
       R"({"addCount":3,"pointId":"M01P02","combat":5,"fightTime":9000})"},
      {"resetChallengeStage", [&] { return box->getLog().back().text.ends_with("challenges back"); }},
      {"rsetStagePractice", [&] { return !practice(0)["passed"].isOn(); }},
      {"passKeyStagePracticeWithStar", [&] { return practice(0)["stars"] == 1 && !practice(1)["passed"].isOn(); }},
      {"oneKeyStagePracticePass", [&] { return practice(1)["passed"].isOn() && !practice(2)["passed"].isOn(); }},
      {"ResetCheckPointEggs", [&] { return get("globalEggs.eventPoints.M04_Quiz.status") == 0; }, "{}",
       [&] { player().set("globalEggs.eventPoints.M04_Quiz.status", 1); }},
      {"SetArenaRank", [&] { return rank() == 1; }},
      {"SeeArenaRole", [&] { return box->getLog().back().text.find("rank 1,") != std::string::npos; }},
      {"SequentialPowerRank", [&] { return std::abs(leader()->level - 50) <= 1; }},
      {"ResetArenaRebort", [&] { return leader()->level > 90 && rank() == before; }, "{}", [&] { before = rank(); }},
      {"OverArenaDay", grows(mails), "{}", [&] { before = static_cast<int64_t>(mails()); }},
      {"RsetArena", [&] { return rank() == -1 && get("arena.highestRank") == 0; }},
      {"ResetSeason", [&] { return rank() == -1; }, "{}", [&] { use("SetArenaRank"); }},
      {"changeMyRank", [&] { return ClubArenaLadder(*server).getRanks(rid())[1] == 3; }, R"({"index":1,"rank":3})"},
      {"changeAutoChessPvpScore", [&] { return get("battleChess.score") == before + 100; }, "{}",
       [&] { before = get("battleChess.score"); }},
      {"InitZyvFight", [&] { return TimeUtil::remoteDate(server->now()).hour == 5; }},
      {"FirstBye", [&] { return true; }, "{}", [&] { ASSERT_EQ(ask(41802).resCode, GS_SUCCESS); }},
      {"CheatZyvFight", [&] { return heat().getField()[heat().findEntrant(rid())]["factors"][12] == 10; }},
      {"SetZyvFightToApplyEnd", [&] { return heat().getRound() == 1; }},
      {"SetZyvFightToBattleBegin", [&] { return heat().countLocked() == 1; }},
      {"SetZyvFightToBattleSpeed", [&] { return heat().getRound() == 4; }},
      {"CheckBattleState",
       [&] {
         const Value first = heat().findMatch(1, heat().findEntrant(rid()));
         return Heat::isWinner(first, heat().findEntrant(rid())) && !first.has("reportId") &&
                box->getLog().back().text.find("round 4: you meet") != std::string::npos;
       }},
      {"AutoChallenge", [&] { return heat().getRound() == kPreliminaryRounds + 1; }},
      {"JumpToFinalBattle", [&] { return heat().getRound() == kLastRound; }},
      {"OpenNewArena", [&] { return ArenaLadder::getSeason(*server).runEnd - server->now() <= 5; }},
      {"SetArenaSeason", [&] { return ArenaLadder::getSeason(*server).variant == "AS_1"; }},
      {"resetSeason", [&] { return server->now() - Calendar::now(*server, "ClubArena").runStart < 60; }},
  };
  for (const Case& one : cases) {
    one.prepare();
    const DebugBox::LogLine answer = use(one.name, one.typed);
    server->catchUp();
    EXPECT_FALSE(answer.isRefusal) << answer.text;
    EXPECT_TRUE(one.holds()) << answer.text;
  }
}

// Those that name no id or lie in the past are refused, and say why.
TEST_F(ConsoleTest, EveryEntryRunsWithItsDefaults) {
  const std::set<std::string> refused = {"AddGoodsDV", "SetItems",      "AddOneEquipment",      "AddStageRank",
                                         "FirstBye",   "CheatZyvFight", "ChangeAllGBServerTime"};
  server->shiftClock(86400);
  for (const DebugGroup& group : box->getGroups())
    for (const DebugViewTemplate& entry : group.entries) {
      if (entry.name == "debugRebootApp") continue;
      const DebugBox::LogLine answer = use(entry.name);
      Stage::setTimeScale(1);
      if (entry.onClick) continue;
      EXPECT_EQ(answer.isRefusal, refused.contains(entry.name)) << answer.text;
    }
}

TEST_F(ConsoleTest, TheClockGoesOnlyForwardAndTheGameTakesItAtOnce) {
  const int64_t then = server->now() + 7 * 86400;
  const auto goTo = [&](int64_t time, std::string_view servers = "1") {
    const std::string text = TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", time);
    return use("ChangeAllGBServerTime", writeJson(Value::map({{"time", text}, {"gsIds", servers}})));
  };
  EXPECT_TRUE(goTo(then, "1,77").isRefusal);
  EXPECT_TRUE(goTo(then + 400 * 86400).isRefusal);
  EXPECT_FALSE(goTo(then).isRefusal);
  EXPECT_NEAR(GameServerAgent::remoteTimestamp(), then, 5);
  EXPECT_THAT(goTo(then - 60).text, HasSubstr("only goes forward"));
  use("ShowCurrentTime");
  EXPECT_TRUE(toast().starts_with(TimeUtil::localDate("%x   ", then)));
}

TEST_F(ConsoleTest, ToolsPassGuidesSlowTheGameNameItsViewAndMeasureIt) {
  use("PassAllGuide");
  logInAgain();
  EXPECT_TRUE(system<CustomDataSystem>().getValue(PrefixType::kGuide, "newEquipAttchhGuide").isOn());
  box->dispose();
  box = DebugBox::attach(*game().getInjector(), kConsoleKey);

  box->use(box->getEntry("changeUISpeed"));
  for (const char* typed : {R"({"speed":0})", R"({"speed":-1})", R"({"speed":"fast"})"})
    box->use(box->getEntry("changeUISpeed"), parseJson(typed));
  EXPECT_FLOAT_EQ(Stage::getTimeScale(), 0.1f);
  use("changeUISpeed", R"({"speed":1})");
  EXPECT_EQ(use("GainCurrentView").text, R"(topViewInfo {"TopViewClass":"HomeMediator"})");

  use("getUIDistance");
  const Rect button = scene().getTopView()->findDescendant("stage_btn")->getWorldBox();
  StageProbe::tapAt(button.middle());
  EXPECT_THAT(box->getLog().back().text, HasSubstr("stage_btn"));
  StageProbe::tapAt({60, 590});
  EXPECT_THAT(box->getLog().back().text, HasSubstr("gap"));
  waitForServer();
  EXPECT_EQ(topView(), "homeView");
}

TEST_F(ConsoleTest, PatchesAreAskedForAndRemovedWithoutFollowingLinks) {
  Value payload;
  box->installPatch = [&](const Value& given, Callback<void()> done) { payload = given, done(); };
  app::setPkgConfig("captainUrl", server->getWebUrl());
  use("DatasetUpdater");
  EXPECT_TRUE(playUntil([&] { return toast() == "同步完成"; }));
  EXPECT_TRUE(payload.has("webApiRoot"));
  app::setPkgConfig("captainUrl", "");

  Files::write("patch/1/index.json", R"([{"logic":"script/a/b/Name.txt"},{}])");
  Files::write("kept/file", "x");
  std::filesystem::create_directory_symlink(Files::placeToWrite("kept"), Files::placeToWrite("patch/link"));
  EXPECT_THAT(use("DatasetUpdaterClean").text, testing::EndsWith(" a.b.Name"));
  EXPECT_FALSE(std::filesystem::exists(Files::placeToWrite("patch")));
  EXPECT_TRUE(std::filesystem::exists(Files::placeToWrite("kept/file")));
  use("DatasetUpdaterClean");
  EXPECT_TRUE(playUntil([&] { return toast() == "缓存不存在"; }));
}

TEST_F(ConsoleTest, TheInspectorsSumsAreTheHerosBonuses) {
  const Hero& hero = *system<HeroSystem>().getHeroById("H001");
  const AttrReport report(*system<DevelopSystem>().getPlayer(), hero, "ALL");
  EXPECT_EQ(report.getRows().size(), 281u);
  const AttrFactor all = hero.getAttrFactor("ALL");
  const AttrFactor bare =
      hero.getStrength().getPrototype().getBaseFactor(hero.getLevel(), hero.getStar(), hero.getQuality());
  for (const char* attrType : {"HP", "ATK", "DEF", "CRITRATE", "BLOCKRATE", "HURTRATE"})
    for (const auto& [letter, sources] : report.findBonuses(attrType)) {
      double sum = bare.getElement(attrType, letter);
      for (const auto& [source, amount] : sources) sum += amount;
      EXPECT_NEAR(sum, all.getElement(attrType, letter), 1e-6) << attrType << " " << letter;
    }
  EXPECT_GT(report.findBonuses("ATK")['c'].size(), 2u);

  pressF12();
  for (const auto& [typed, tip] :
       {std::pair{R"({"id":"nobody"})", "no such hero"}, {R"({"evnType":"MOON"})", "environment"}}) {
    use("AttrInfoView", typed);
    EXPECT_TRUE(playUntil([&] { return toast().find(tip) != std::string::npos; }));
  }
  use("AttrInfoView");
  EXPECT_FALSE(box->isOpen());
  auto& list = static_cast<ListView&>(node("attrInfo.list"));
  list.scrollToItem(4, 0);
  takePicture();
  for (int i = 0; i < 40; ++i) list.scrollToPercentVertical(100, 0);
  EXPECT_EQ(list.getItems().size(), 281u);
  tap("attrInfo.closeBtn");
  EXPECT_TRUE(box->isOpen());
}
