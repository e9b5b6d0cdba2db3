/*
 * Leads a club through a fixed row of bosses each week, keeping how many have fallen, the current
 * one's health and what each attacker has done. Constructing the object already changes the state:
 * it starts a new week if needed, then deals the blows that townsfolk have struck up to the given
 * time. Whatever is read afterwards includes them. People and townsfolk deal damage through the
 * same method, which also fills the boards and moves on to the next boss.
 */
#include "server/features/clubs/clubBoss/BossChain.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/club/ClubBossRules.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr size_t kTopAttackers = 3;

// The order of the fields matters: the default comparison looks at `time` first, so sorted blows
// run in order of time, with ties settled by `rid`.
struct TownBlow {
  int64_t time;
  std::string rid;
  int64_t damage;

  auto operator<=>(const TownBlow&) const = default;
};

std::optional<TownBlow> drawTownBlow(const std::string& rid, const CalendarPhase& day) {
  const Value& habit = DataReader::getConfigValue("ClubBoss_Townsfolk");
  // The draw depends only on the townsman and the day, as a day may be drawn several times before
  // its blow is due. Adding or reordering draws below would change the outcome.
  Random random = Townsfolk::getRandom(rid, "clubBoss", day.run);
  if (random.random() >= habit["chance"].asNumber()) return {};
  // Damage varies around the level's value. With 50 per level, level 20 and a draw of 0.5, it is
  // 1000 * 1.0 = 1000.
  const double damage =
      habit["damagePerLevel"].asNumber() * Townsfolk::find(rid)->level * (0.7 + 0.6 * random.random());
  // The day's `end` already belongs to the next day, hence the minus one.
  return TownBlow{random.random(day.start, day.end - 1), rid, std::llround(damage)};
}

// Stands apart from the class so that `forget` can clear boards without constructing a chain,
// which would book blows first.
Board openDamageBoard(const Record& club, const std::string& pointId) {
  return Board(club.getServer(), BossChain::kDamageBoard, club.getId() + '_' + pointId);
}

}  // namespace

BossChain::BossChain(const Record& club) : BossChain(club, club.getServer().now()) {}

BossChain::BossChain(const Record& club, int64_t time)
    : _club(club),
      _server(club.getServer()),
      _week(Calendar::at("ClubBoss", time)),
      _state(_server.getStore().findOrMake("clubBoss", club.getId())) {
  // The week must begin first, since it sets the `townTime` from which the townsfolk's blows are
  // counted.
  if ((*_state)["week"] != _week.run) beginWeek();
  bookTownsfolk(time);
}

const std::vector<std::string>& BossChain::getChain() {
  static const std::vector<std::string> chain = ClubBossRules::makeChain();
  return chain;
}

int64_t BossChain::getFullHealth(const std::string& pointId) {
  return DataReader::getRecordById("ClubStagePoint", pointId)["BossHp"].asInt();
}

// The number of passed bosses is also the index of the current one. The result is empty once all
// have fallen.
std::string BossChain::getPoint() const { return getPassed() < getChain().size() ? getChain()[getPassed()] : ""; }

bool BossChain::hasPassed(const std::string& pointId) const {
  // With 2 passed, indexes 0 and 1 are passed and 2 is the current boss. An unknown id gets the
  // chain's length as its index and so never counts as passed.
  return std::cmp_less(std::ranges::find(getChain(), pointId) - getChain().begin(), getPassed());
}

int64_t BossChain::getHpPct(const std::string& pointId) const {
  if (pointId.empty() || hasPassed(pointId)) return 0;
  return pointId == getPoint() ? ClubBossRules::toHpPct(getHealth(), getFullHealth(pointId))
                               : ClubBossRules::kFullHealth;
}

void BossChain::moveTo(size_t passed, int64_t health) {
  _state->set("passed", passed);
  _state->set("health", health);
}

int64_t BossChain::hit(const std::string& rid, int64_t damage, int64_t time) {
  const std::string pointId = getPoint();
  // Damage beyond the boss's remaining health is neither credited nor carried to the next boss.
  // With 300 left, a blow of 500 counts as 300.
  damage = std::clamp<int64_t>(damage, 0, getHealth());
  Value attacker = _state->get({"attackers", rid});
  const int64_t day = Calendar::at("Day", time).run;
  // The first fight of a day starts the count at 1 again.
  attacker.set("fights", attacker["day"] == day ? attacker["fights"].asInt() + 1 : 1).set("day", day);
  _state->set({"attackers", rid}, attacker.set("damage", attacker["damage"].asInt() + damage));
  getDamageBoard(pointId).add(rid, damage);
  if (_state->add("health", -damage) > 0) return damage;

  _state->add("passed", 1);
  // `getPoint` already names the next boss here, which is why the fallen one's id was read at the
  // start.
  _state->set("health", getFullHealth(getPoint()));
  // The score is the time of the blow, not of the booking, so a townsman's blow that is booked
  // late still ranks by when it was struck.
  getPassBoard(_server, pointId).set(_club.getId(), {.score = time});
  if (!_server.isSettling()) Clubs::push(_club, ClubBossRules::kPush, Value::map({{"boss", describe()}}));
  return damage;
}

Value BossChain::describeAttacker(const std::string& rid) const {
  const Value attacker = _state->get({"attackers", rid});
  // The saved count stays until the next fight, so one from an earlier day is shown as 0. Damage
  // and likes hold for the whole week.
  const bool wasHereToday = attacker["day"] == Calendar::now(_server, "Day").run;
  return Players::describe(_server, rid)
      .set("damage", attacker["damage"].asInt())
      .set("fights", wasHereToday ? attacker["fights"].asInt() : 0)
      .set("likes", attacker["likes"].asInt());
}

Value BossChain::describe() const {
  Value passed = Value::map();
  for (size_t index = 0; index < getPassed(); ++index) passed.set(getChain()[index], true);
  return Value::map(
      {{"currPoint", Value::map({{"id", getPoint()}, {"hpPct", getHpPct(getPoint())}})}, {"passedPoints", passed}});
}

std::vector<std::string> BossChain::getBestAttackers() const {
  std::vector<std::pair<int64_t, std::string>> best;
  // Only current members are considered, though the state keeps the attackers who have left.
  for (const std::string& rid : Clubs::getMembers(_club))
    if (const int64_t damage = _state->get({"attackers", rid, "damage"}).asInt(); damage > 0)
      best.emplace_back(-damage, rid);
  std::ranges::sort(best);
  std::vector<std::string> rids;
  for (const auto& [damage, rid] : best | std::views::take(kTopAttackers)) rids.push_back(rid);
  return rids;
}

Value BossChain::describeSide() const {
  Value top = Value::list();
  for (const std::string& rid : getBestAttackers()) top.add(describeAttacker(rid));
  return Value::map({{"clubId", _club.getId()},
                     {"name", _club["name"]},
                     {"icon", _club["icon"]},
                     {"level", std::min(getPassed() + 1, getChain().size())},
                     {"hpPct", getHpPct(getPoint())},
                     {"topPlayers", top}});
}

Board BossChain::getDamageBoard(const std::string& pointId) const { return openDamageBoard(_club, pointId); }

Board BossChain::getPassBoard(GameServer& server, const std::string& pointId) {
  return Board(server, kPassBoard, pointId);
}

void BossChain::forget(const Record& club) {
  for (const std::string& pointId : getChain()) {
    openDamageBoard(club, pointId).clear();
    getPassBoard(club.getServer(), pointId).remove(club.getId());
  }
  club.getServer().getStore().findOrMake("clubBoss", club.getId())->clear();
}

void BossChain::beginWeek() {
  // Only the club's own damage boards are cleared. The boards of passes are shared between clubs.
  for (const std::string& pointId : getChain()) getDamageBoard(pointId).clear();
  _state->set("week", _week.run);
  _state->set("attackers", Value::map());
  // Booking starts one second after `townTime`, so this lets it begin exactly with the week.
  _state->set("townTime", _week.runStart - 1);
  moveTo(0, getFullHealth(getChain().front()));
}

void BossChain::bookTownsfolk(int64_t until) {
  const int64_t from = (*_state)["townTime"].asInt() + 1;
  std::vector<TownBlow> blows;
  const std::vector<std::string> townsfolk = TownClubs::getTownsfolk(_club);
  // Walks day by day from the first unbooked second to `until`. Both ends count: with `townTime`
  // at 1000 and `until` at 1500, blows from 1001 to 1500 are dealt, and the next booking starts at
  // 1501. Blows from before a townsman joined are left out.
  for (CalendarPhase day = Calendar::at("Day", from); day.start <= until; day = Calendar::at("Day", day.end))
    for (const std::string& rid : townsfolk)
      if (const auto blow = drawTownBlow(rid, day); blow && blow->time >= from && blow->time <= until &&
                                                    blow->time >= _club.get({"members", rid, "joinTime"}).asInt())
        blows.push_back(*blow);
  if (blows.empty()) return;
  // Blows must land in order of time, since each may fell a boss and so decide whom the next one
  // hits.
  std::ranges::sort(blows);
  for (const TownBlow& blow : blows) hitAsTownsman(blow.rid, blow.damage, blow.time);
  // Each of the townsfolk who has fought likes one of the best attackers, unless the lot falls on the same townsman.
  const std::vector<std::string> best = getBestAttackers();
  // Likes come after all blows, so the best attackers are chosen with the new damage included.
  for (const TownBlow& blow : blows) {
    Random random = Townsfolk::getRandom(blow.rid, "clubBossLike", blow.time);
    if (const std::string liked = best.empty() ? blow.rid : Lots::pick(best, random); liked != blow.rid) like(liked);
  }
  _state->set("townTime", until);
}

// Deals a townsman's damage. The last tenth of the last boss's health is left to people.
void BossChain::hitAsTownsman(const std::string& rid, int64_t damage, int64_t time) {
  // If the last boss has 10000 health and 1500 left, at most 500 is dealt. Below 1000 the limit is
  // negative, and the check that follows drops the blow.
  if (getPoint() == getChain().back()) damage = std::min(damage, getHealth() - getFullHealth(getPoint()) / 10);
  if (!getPoint().empty() && damage > 0) hit(rid, damage, time);
}
