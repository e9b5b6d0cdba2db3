// Follows what the tables point at: links and entries have to open a screen, and game and server have to know each
// condition.
#include <gmock/gmock.h>

#include <regex>
#include <set>
#include <tuple>

#include "database/DataReader.h"
#include "foundation/Json.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/battle/core/logic/BattleReferee.h"
#include "qel/gameplay/shared/entries/EntryRow.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "server/player/Conditions.h"
#include "tests/everything/AllTables.h"
#include "tests/support/PlayingTest.h"
#include "vosk/GameContext.h"
#include "vosk/View.h"

namespace {

constexpr std::string_view kLinkStart = "view://";

// Returns all links, each with a cell that holds it.
std::map<std::string, std::string> findAllLinks() {
  std::map<std::string, std::string> links;
  visitAllCells([&](const TableCell& cell) {
    const std::string text = writeJson(cell.value);
    for (size_t at = 0; (at = text.find(kLinkStart, at)) != text.npos; ++at)
      links.emplace(text.substr(at, text.find_first_of("\"'\\ ", at) - at), cell.describe());
  });
  return links;
}

class WaysTest : public PlayingTest {
 protected:
  WaysTest() : PlayingTest(kVeteran) {}
  explicit WaysTest(int level) : PlayingTest({{"level", level}}) {}

  void goHome() {
    game().switchToScene("mainScene");
    waitForServer();
    takeComplaints();
  }
  void expectOtherScreen() {
    waitForServer();
    EXPECT_NE(topView(), "homeView") << "no screen opens; the toast says \"" << toast() << "\"";
    EXPECT_THAT(takeComplaints(), testing::IsEmpty());
  }
};

class StrangersWaysTest : public testing::WithParamInterface<int>, public WaysTest {
 protected:
  StrangersWaysTest() : WaysTest(GetParam()) {}
};

}  // namespace

TEST_F(WaysTest, EveryLinkOpensItsScreen) {
  for (const auto& [url, place] : findAllLinks()) {
    SCOPED_TRACE(place + ": " + url);
    const std::string name = url.substr(kLinkStart.size(), url.find('?') - kLinkStart.size());
    const UrlEntryManage::Link link = UrlEntryManage::resolveUrlWithUserData(url);
    EXPECT_TRUE(link) << "the view's module doesn't say that it is `linked`";
    if (!link) continue;
    const bool isPopup = system<GameContext>().findView(name)->isPopup;
    EXPECT_EQ(link.params["viewType"] == "popup", isPopup);
    // A chat line fills in the "${...}" of such a link. The tests of sharing follow these links.
    if (url.find("${") != url.npos) continue;

    goHome();
    openUrl(scene(), url);
    expectOtherScreen();
    const std::string shown = isPopup ? topView() : std::string(getViewName(scene().getTopView()));
    // A link to an event may lead on to the event's own screen.
    EXPECT_TRUE(shown == name || link.params.has("id")) << "the link opens " << shown;
  }
}

// Follows the links as a player who has no club and has never been anywhere.
TEST_P(StrangersWaysTest, EveryLinkOpensAScreenOrTellsWhyNot) {
  for (const auto& [url, place] : findAllLinks()) {
    // The gift shop closes itself if it has no gifts for the player.
    if (url.find("${") != url.npos || url.find("FlowerCheerRechargeView") != url.npos) continue;
    SCOPED_TRACE(place + ": " + url);
    goHome();
    openUrl(scene(), url);
    waitForServer();
    EXPECT_TRUE(topView() != "homeView" || !toast().empty());
    EXPECT_THAT(takeComplaints(), testing::IsEmpty());
  }
}

INSTANTIATE_TEST_SUITE_P(Level, StrangersWaysTest, testing::Values(1, 30));

TEST_F(WaysTest, EveryEntryOpensAScreen) {
  for (const std::string& table : listAllTables()) {
    if (!table.ends_with("Entry")) continue;
    for (const auto& [id, record] : DataReader::getDataTable(table).entries()) {
      SCOPED_TRACE(table + " " + id);
      goHome();
      const EntryRow row(scene(), record);
      if (!row.getState().isShown && record["IsOccasional"].isOn()) continue;
      row.enter();
      expectOtherScreen();
    }
  }
}

// The game logs an error for a condition that it doesn't know, which fails the test.
TEST_F(WaysTest, GameAndServerAnswerEveryCondition) {
  constexpr std::pair<const char*, const char*> kLocks[] = {
      {"Activity", "ClientCondition"},   {"ActivityExchange", "ClientCondition"},
      {"ArtifactMain", "EducateUnlock"}, {"ArtifactMain", "Unlock"},
      {"ChargeGuide", "Condition"},      {"Frame", "UnlockCondition"},
      {"LeagueMain", "UnlockType"},      {"PlayerBackground", "UnlockCondition"},
      {"PlayerHead", "UnlockCondition"}, {"SectCatalog", "CatalogCondition"},
      {"ShopGoods", "Condition"},        {"StagePracticePoint", "UnlockCondition"},
      {"UnlockSystem", "Condition"},     {"UnlockSystem", "ShowCondition"},
  };
  const auto askBoth = [this](const auto& self, const Value& cell) -> void {
    for (const Value& item : cell.items()) self(self, item);
    for (const auto& [key, wanted] : cell.entries()) {
      const auto askServer = Conditions::kKey.find(key);
      ASSERT_TRUE(askServer) << "the server doesn't know the condition " << key;
      EXPECT_EQ(system<SystemKeeper>().isConditionReached(Value::map({{key, wanted}})), askServer(player(), wanted))
          << "game and server disagree on " << key << " " << writeJson(wanted);
    }
  };
  for (const auto& [table, column] : kLocks)
    for (const auto& [id, row] : DataReader::getDataTable(table).entries()) askBoth(askBoth, row[column]);

  // Conditions that only goods have, each with a value that is met and one that isn't.
  constexpr std::tuple<const char*, const char*, const char*> kMetAndNot[] = {
      {"HEROID", R"("H001")", R"("H061")"}, {"QUALITY", "30", "60"}, {"SERVER", "1", "99999"}, {"SIGNIN", "0", "32"}};
  for (const auto& [key, met, unmet] : kMetAndNot)
    for (const char* wanted : {met, unmet}) {
      const Value condition = Value::map({{key, parseJson(wanted)}});
      EXPECT_EQ(Conditions::areMet(player(), condition), wanted == met)
          << "the server judges " << writeJson(condition) << " wrongly";
      // A test's login skips the list of servers, so the game doesn't know how old the server is.
      if (condition.has("SERVER") && wanted == met) continue;
      askBoth(askBoth, condition);
    }
  for (const std::string& skin : DataReader::getKeysOfTable("Skin")) askBoth(askBoth, Value::map({{"SKINID", skin}}));

  open("beStrongView");
  for (const auto& [id, row] : DataReader::getDataTable("BeStrongerMaster").entries())
    system<Conditionkeeper>().isReached(row["Condition"]);
}

TEST(Everything, TheRefereeKnowsEveryRuleOfVictory) {
  int rules = 0;
  visitAllCells([&](const TableCell& cell) {
    const Value& conditions = cell.column == "VictoryConditions" ? cell.value : cell.value["VictoryConditions"];
    for (const Value& rule : conditions.items()) {
      ++rules;
      EXPECT_TRUE(BattleReferee::isKnownRule(rule))
          << "the referee doesn't know a rule in " << cell.describe() << ": " << writeJson(rule);
    }
  });
  EXPECT_GT(rules, 0);
}

// The server has to note every deed that a table counts, and no others but those that a feature listens to.
TEST(Everything, TheServerNotesEveryDeedThatATableCounts) {
  const std::string code = readAllSources("server");
  std::set<std::string> counted;
  visitAllCells([&](const TableCell& cell) {
    const Value conditions = cell.value.isList() ? cell.value : Value::list({cell.value});
    for (const Value& condition : conditions.items())
      for (const char* kind : {"deed", "operation"}) {
        if (!condition.has(kind)) continue;
        counted.insert(writeJson(condition[kind]));
        EXPECT_TRUE(code.find(writeJson(condition[kind])) != code.npos)
            << "the server never notes what " << cell.describe() << " counts";
      }
  });
  const std::regex noted(R"re(Deeds::note\([^;"]*("\w+"))re");
  for (std::sregex_iterator deed(code.begin(), code.end(), noted), end; deed != end; ++deed) {
    const std::string name = (*deed)[1];
    EXPECT_TRUE(counted.contains(name) || code.find("kNoted, " + name) != code.npos)
        << "the server notes a deed that no table and no feature counts: " << name;
  }
}
