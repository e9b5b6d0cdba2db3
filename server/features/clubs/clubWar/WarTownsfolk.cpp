/*
 * Plays the townsfolk of both clubs. Nothing runs in the background: catchUp opens the war on
 * first use and then plays all moves that have fallen due since the war's stored time, each with a
 * Random drawn from the fighter and the moment. Every town move, due or watched, goes through
 * makeTownMove, which retreats, attacks or takes a seat. Recruits, deliberately weak townsfolk,
 * don't move by themselves; postRecruits places them. faceWithEqual and moveNow act on the war as
 * it stands, so the caller brings it up to date first.
 */
#include "server/features/clubs/clubWar/WarTownsfolk.h"

#include <algorithm>
#include <functional>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/club/ClubWarRules.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/clubWar/WarFights.h"
#include "server/world/Townsfolk.h"

namespace {

// When townsfolk choose a seat for themselves, they leave the last one in a fort free for a
// person.
constexpr size_t kRecruitsASide = 2, kTownSeats = ClubWarRules::kSeats - 1;
constexpr int kFortsAtOpening = 3;
constexpr double kTooWounded = 0.3, kFollowsMark = 0.7;

// Adds the side's townsfolk to the war. The weakest of them become its recruits.
void enlistTownsfolk(ClubWar& war, std::string_view side) {
  const Value townsfolk = war.getClub(side)["townsfolk"];
  std::vector<std::pair<int64_t, std::string>> weakestFirst;
  for (const auto& [rid, combat] : townsfolk.entries()) weakestFirst.emplace_back(combat.asInt(), rid);
  // Sorts by combat and then by rid, so equal combat still gives the same order every time.
  std::ranges::sort(weakestFirst);
  const int64_t newcomers = ClubWarRules::getConfig()["RecruitCombat"].asInt();
  for (size_t index = 0; index < weakestFirst.size(); ++index) {
    WarFighter& fighter =
        war.enlist({.rid = weakestFirst[index].second, .side = std::string(side), .combat = weakestFirst[index].first});
    if (index >= kRecruitsASide) continue;
    // A recruit gets at most nine tenths of their combat: 1000 becomes 900, or RecruitCombat if
    // that is lower.
    const int64_t combat = std::min(newcomers, fighter.combat * 9 / 10);
    // Must come before combat is overwritten. 900 out of 1000 gives 901 / 1002, about 0.9. The
    // uneven 1 and 2 keep the factor below 1 and the divisor above 0, even for no combat, which
    // gives 1 / 2.
    fighter.factor = static_cast<double>(combat + 1) / static_cast<double>(fighter.combat + 2);
    fighter.combat = combat;
  }
}

bool hasTownSeat(ClubWar& war, const std::string& fortId) { return war.getDefenders(fortId).size() < kTownSeats; }

// Returns the forts that the fighter could attack or, from the base, take a seat in.
std::vector<std::string> listGoals(ClubWar& war, const WarFighter& fighter) {
  std::vector<std::string> goals = DataReader::getKeysOfTable("ClubBattleFort");
  std::erase_if(goals, [&](const std::string& id) {
    const bool isRivals = war.getHolder(id) == ClubWarRules::getRival(fighter.side);
    // One who already sits in a fort has only rival forts as goals; a change of seat between own
    // forts isn't offered.
    return !war.isInReach(id, fighter.side) || !(isRivals || (fighter.fortId.empty() && hasTownSeat(war, id)));
  });
  return goals;
}

bool leadsItsClub(const ClubWar& war, const WarFighter& fighter) {
  const Ref<Record> club = Clubs::find(war.getServer(), war.getClub(fighter.side)["clubId"].asText());
  return club && Clubs::getPresident(*club) == fighter.rid;
}

// Returns the side's marked fort. If there is none, or the side holds it already, and the fighter is the club's
// president, they mark another one first.
std::string chooseMark(ClubWar& war, const WarFighter& fighter, const std::vector<std::string>& goals, Random& random) {
  const std::string mark = war.getMark(fighter.side);
  const bool isDone = mark.empty() || war.getHolder(mark) == fighter.side;
  // Picks from the goals, so the list mustn't be empty; makeTownMove has returned by then if it
  // is.
  if (isDone && leadsItsClub(war, fighter)) war.setMark(fighter.side, Lots::pick(goals, random));
  return war.getMark(fighter.side);
}

WarTownsfolk::Move makeTownMove(ClubWar& war, WarFighter& fighter, Random& random) {
  if (!fighter.isAlive() || fighter.isRecruit()) return {};
  // Below 0.3 of their health they go home instead of fighting. The move names the fort they left,
  // or none if they were in the base already.
  if (fighter.health < kTooWounded) {
    const std::string left = fighter.fortId;
    if (!left.empty()) war.station(fighter, "");
    return {left};
  }
  const std::vector<std::string> goals = listGoals(war, fighter);
  if (goals.empty()) return {};
  const std::string mark = chooseMark(war, fighter, goals, random);
  // The mark counts only if this fighter can act on it, and then in about 7 of 10 cases. Otherwise
  // any goal is drawn, which can be the mark again.
  const std::string goal =
      std::ranges::count(goals, mark) > 0 && random.random() < kFollowsMark ? mark : Lots::pick(goals, random);
  const bool isFight = war.getHolder(goal) == ClubWarRules::getRival(fighter.side);
  if (isFight) {
    // Townsfolk leave recruits to people, as long as the fort has other defenders.
    std::vector<WarFighter*> defenders = war.getDefenders(goal);
    // If only recruits are left they stay in the list, so there is always somebody to pick.
    if (!std::ranges::all_of(defenders, &WarFighter::isRecruit))
      std::erase_if(defenders, std::mem_fn(&WarFighter::isRecruit));
    WarFights::fight(war, fighter, *Lots::pick(defenders, random), random);
  }
  // An attacker from the base moves in only if the fight has emptied the fort. One who attacked
  // from another fort keeps that seat.
  if (fighter.isAlive() && fighter.fortId.empty() && (!isFight || war.getHolder(goal).empty()))
    war.station(fighter, goal);
  return {goal, isFight};
}

// Puts each recruit into a fort that the rivals can reach, so that a newcomer has somebody to beat.
void postRecruits(ClubWar& war) {
  const std::vector<std::string> forts = DataReader::getKeysOfTable("ClubBattleFort");
  for (WarFighter& recruit : war.getFighters()) {
    if (!recruit.isRecruit() || !recruit.isAlive()) continue;
    const std::string_view rival = ClubWarRules::getRival(recruit.side);
    // A recruit within the rivals' reach stays. As the front moves on, others are posted again at
    // the next catchUp.
    if (!recruit.fortId.empty() && war.isInReach(recruit.fortId, rival)) continue;
    const auto post = std::ranges::find_if(forts, [&](const std::string& id) {
      const std::vector<WarFighter*> defenders = war.getDefenders(id);
      // At most one recruit is posted to a fort, and unlike other townsfolk they may take its last
      // seat. If no fort fits, the recruit stays put.
      return war.getHolder(id) == recruit.side && war.isInReach(id, rival) && defenders.size() < ClubWarRules::kSeats &&
             std::ranges::none_of(defenders, &WarFighter::isRecruit);
    });
    if (post != forts.end()) war.station(recruit, *post);
  }
}

// Opens the war: each side begins with the forts next to its base.
void openWar(ClubWar& war) {
  // Moves the war's time away from 0, which catchUp takes as the sign that it hasn't been opened.
  war.passTime(war.getPhase().start);
  for (const std::string_view side : {ClubWarRules::kRed, ClubWarRules::kBlue}) {
    enlistTownsfolk(war, side);
    const Value& nearest = DataReader::getRecordById("ClubBattleFort", ClubWarRules::getBase(side))["Neighbours"];
    int seated = 0;
    // The first three who aren't recruits get one neighbouring fort each, so a base needs at least
    // three neighbours in the table.
    for (WarFighter& fighter : war.getFighters())
      if (fighter.side == side && !fighter.isRecruit() && seated < kFortsAtOpening)
        war.station(fighter, nearest[seated++].asText());
  }
}

// Returns the moves that are due until that time, as time and index of the fighter. Each of the townsfolk moves once in
// every stretch of the war, at a moment of their own.
std::vector<std::pair<int64_t, size_t>> listDueMoves(ClubWar& war, int64_t until) {
  const int64_t stretch = ClubWarRules::getConfig()["TownMoveSeconds"].asInt(), start = war.getPhase().start;
  std::vector<std::pair<int64_t, size_t>> moves;
  // Begins with the stretch that holds the war's time, as some fighters may still have to move in
  // it. With a start of 1000, stretches of 600 and a time of 2500, that is 1000 + 2 * 600 = 2200.
  for (int64_t from = start + (war.getTime() - start) / stretch * stretch; from <= until; from += stretch)
    for (size_t index = 0; index < war.getFighters().size(); ++index) {
      const std::string& rid = war.getFighters()[index].rid;
      // The moment depends only on the fighter and the stretch, so each call finds the same one.
      // The test below drops moves up to the war's time, which have been played, so none is made
      // twice.
      const int64_t time = from + Townsfolk::getRandom(rid, "warTime", from).random(stretch - 1);
      if (Townsfolk::isOne(rid) && time > war.getTime() && time <= until) moves.emplace_back(time, index);
    }
  std::ranges::sort(moves);
  return moves;
}

}  // namespace

void WarTownsfolk::catchUp(ClubWar& war, int64_t time) {
  if (war.getTime() == 0) openWar(war);
  // No move is made after the end of the phase, even if the time asked for is later. The indices
  // stay valid because the moves enlist nobody.
  for (const auto& [moment, index] : listDueMoves(war, std::min(time, war.getPhase().end))) {
    war.passTime(moment);
    Random random = Townsfolk::getRandom(war.getFighters()[index].rid, "warMove", moment);
    makeTownMove(war, war.getFighters()[index], random);
  }
  war.passTime(time);
  // Comes last, since the moves before it may have changed which forts are held and in reach.
  postRecruits(war);
}

// Makes sure that a person finds a rival of similar combat within reach. EqualCombat holds the
// lowest and highest share: with 0.5 and 1.5, a person of 1000 is matched with 500 to 1500.
// Nothing changes if nobody fits or no fort is suitable.
void WarTownsfolk::faceWithEqual(ClubWar& war, const WarFighter& person) {
  const std::string_view rivals = ClubWarRules::getRival(person.side);
  const Value& share = ClubWarRules::getConfig()["EqualCombat"];
  const auto least = person.combat * share[0].asNumber(), most = person.combat * share[1].asNumber();
  WarFighter* equal = nullptr;
  for (WarFighter& one : war.getFighters()) {
    if (one.side != rivals || !Townsfolk::isOne(one.rid) || !one.isAlive() || one.health < kTooWounded) continue;
    if (static_cast<double>(one.combat) < least || static_cast<double>(one.combat) > most) continue;
    // One suitable rival within reach is enough. It also means that a chosen `equal` never sits in
    // a fort considered below.
    if (!one.fortId.empty() && war.isInReach(one.fortId, person.side)) return;
    if (!equal || one.combat > equal->combat) equal = &one;
  }
  if (!equal) return;
  for (const std::string& fortId : DataReader::getKeysOfTable("ClubBattleFort")) {
    if (war.getHolder(fortId) != rivals || !war.isInReach(fortId, person.side)) continue;
    // If the fort is full, its strongest defender returns to the base.
    const std::vector<WarFighter*> defenders = war.getDefenders(fortId);
    if (defenders.size() >= ClubWarRules::kSeats) {
      WarFighter* strongest = *std::ranges::max_element(defenders, {}, &WarFighter::combat);
      // A person is never sent out of their seat; the search goes on with the next fort.
      if (!Townsfolk::isOne(strongest->rid)) continue;
      war.station(*strongest, "");
    }
    return war.station(*equal, fortId);
  }
}

// Draws from the shared Random, so unlike the moves in catchUp this one can't be replayed. The
// fallen and recruits are sorted out beforehand, as makeTownMove would do nothing with them. The
// move can still be empty if the chosen fighter has no goal.
WarTownsfolk::Move WarTownsfolk::moveNow(ClubWar& war) {
  std::vector<WarFighter*> ready;
  for (WarFighter& fighter : war.getFighters())
    if (Townsfolk::isOne(fighter.rid) && fighter.isAlive() && !fighter.isRecruit()) ready.push_back(&fighter);
  return ready.empty() ? Move() : makeTownMove(war, *Lots::pick(ready), Random::shared());
}
