// The boards of combat power: that of the player, of the player's strongest hero, and of the player's heroes of each
// school.

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"
#include "server/features/social/rank/SchoolGoals.h"
#include "server/player/Deeds.h"
#include "server/player/PlayerCard.h"
#include "server/player/Players.h"
#include "server/player/StrengthOf.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr std::pair<int, std::string_view> kSchoolBoards[] = {
    {RankType::kSchoolNanHai, "School_5"},
    {RankType::kSchoolBeiQing, "School_3"},
    {RankType::kSchoolDongFang, "School_4"},
    {RankType::kSchoolXiJing, "School_6"},
};

struct RatedHero {
  std::string id;
  int64_t combat;
};

std::vector<RatedHero> rateHeroes(const Record& player) {
  const auto strength = strengthOf(player);
  std::vector<RatedHero> heroes;
  for (const HeroStrength& hero : strength->getHeroes())
    heroes.push_back({hero.getId(), strength->measure(hero).combat});
  return heroes;
}

void rankBestHero(Record& player, const std::vector<RatedHero>& heroes) {
  if (heroes.empty()) return;
  const RatedHero& best = *std::ranges::max_element(heroes, {}, &RatedHero::combat);
  const Value hero = player.get({"develop", "heroes", best.id});
  const Value shown =
      Value::map({{"id", best.id}, {"level", hero["level"]}, {"star", hero["star"]}, {"quality", hero["quality"]}});
  Board(player.getServer(), RankType::kHeroCombat)
      .set(player.getId(),
           {.score = best.combat, .extra = Value::map({{"topHeroesCombat", best.combat}, {"maxHero", shown}})});
}

void rankSchools(Record& player, const std::vector<RatedHero>& heroes) {
  for (const auto& [rankType, school] : kSchoolBoards) {
    int64_t sum = 0, count = 0;
    for (const RatedHero& hero : heroes) {
      if (DataReader::getRecordById("HeroBase", hero.id)["School"].text() != school) continue;
      sum += hero.combat;
      ++count;
    }
    Board board(player.getServer(), rankType);
    if (count == 0) {
      board.remove(player.getId());
      continue;
    }
    board.set(player.getId(), {.score = sum, .extra = Value::map({{"heroSum", count}})});
    SchoolGoals::noteScore(player.getServer(), rankType, player.getId(), sum);
  }
}

void rankStrength(Record& player) {
  const std::vector<RatedHero> heroes = rateHeroes(player);
  Board(player.getServer(), RankType::kCombat)
      .set(player.getId(), {.score = player["combat"].asInt(), .extra = Value::map({{"heroSum", heroes.size()}})});
  rankBestHero(player, heroes);
  rankSchools(player, heroes);
}

// Puts a person on the boards. Townsfolk change only while they are made, so they are ranked once, as they arrive or
// when somebody first looks.
void rankPerson(Record& player) {
  if (!Townsfolk::isOne(player.getId())) rankStrength(player);
}

// Ranks the player anew if a change may matter for the boards. A hero outside the main team may grow without a change
// of the player's `combat`. Changes of the bag are passed over: what lies in it helps all heroes, and so changes
// `combat` too.
void rankIfStrengthChanged(const Deeds::Deed& change) {
  const std::string_view key = change.subject;
  if (key == "combat" || (key != "bag" && std::ranges::count(StrengthSources::getKeys(), key) > 0))
    rankPerson(change.player);
}

void rankTownsfolk(Board& board) {
  GameServer& server = board.getServer();
  Board combat(server, RankType::kCombat);
  if (!combat.needsFilling()) return;
  const auto all = Townsfolk::getAll();
  for (auto one = all.rbegin(); one != all.rend(); ++one)
    if (combat.getPlace(one->rid) == 0) rankStrength(*server.findPlayer(one->rid));
}

void rankNewTown(GameServer& server) {
  for (const int type : {RankType::kCombat, RankType::kBlockStar}) Board(server, type).getTotal();
}

// Reads the boards as they stand: looking at a card fills none.
void showPlacesOnCard(Call& call, Record& shown, Value& card) {
  const auto show = [&](const char* name, int type, int filledWith) {
    if (Board(call.server, filledWith).hasBeenFilled())
      card.edit("rankInfo").set(name, Board(call.server, type).getPlace(shown.getId()));
  };
  show("COMBAT", RankType::kCombat, RankType::kCombat);
  show("PLAYER_MAX_HERO", RankType::kHeroCombat, RankType::kCombat);
  show("STAGE", RankType::kBlockStar, RankType::kBlockStar);
  show("MYTH_DP", RankType::kMythDp, RankType::kMythDp);
}

}  // namespace

extern const Operations kStrengthBoardOperations = Operations()
                                                       .on(Townsfolk::kArrived, rankStrength)
                                                       .on(Townsfolk::kMovedIn, rankNewTown)
                                                       .on(Board::kFill, RankType::kCombat, rankTownsfolk)
                                                       .on(Board::kFill, RankType::kHeroCombat, rankTownsfolk)
                                                       .on(Board::kFill, RankType::kSchoolBeiQing, rankTownsfolk)
                                                       .on(Board::kFill, RankType::kSchoolDongFang, rankTownsfolk)
                                                       .on(Board::kFill, RankType::kSchoolNanHai, rankTownsfolk)
                                                       .on(Board::kFill, RankType::kSchoolXiJing, rankTownsfolk)
                                                       .on(PlayerCard::kFields, showPlacesOnCard)
                                                       .on(Deeds::kNoted, Deeds::kChanged, rankIfStrengthChanged);
