/*
 * Keeps the last days on which people came to the club and uses the oldest as the limit for the
 * president's absence. `noteVisit` adds a day at its first visit, and once the list is full it
 * lets `replaceLostPresident` look for an heir. The heir's rid waits in `untoldPresident` until
 * that member's visit.
 */
#include "server/features/clubs/club/Succession.h"

#include <algorithm>

#include "server/core/GameServer.h"
#include "server/features/clubs/club/ClubAnswers.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr size_t kMostDaysMissed = 14;

void replaceLostPresident(Record& club, int64_t awaySince) {
  const auto isAway = [&](const std::string& rid) {
    // Someone who joined after the limit isn't away, however old their last login is.
    return ClubAnswers::describePlayer(club.getServer(), rid)["lastOnlineTime"].asInt() < awaySince &&
           club.get({"members", rid, "joinTime"}).asInt() < awaySince;
  };
  const std::string president = Clubs::getPresident(club);
  if (Townsfolk::isOne(president) || !isAway(president)) return;
  std::vector<std::string> heirs = Clubs::getMembers(club);
  std::erase_if(heirs, [&](const std::string& rid) { return Townsfolk::isOne(rid) || isAway(rid); });
  if (heirs.empty()) return;
  const auto getRank = [&](const std::string& rid) {
    // The smallest pair wins: first the lower position value, then the larger contribution, as 500
    // becomes -500 and sorts before -300.
    return std::pair(Clubs::getPosition(club, rid), -Clubs::getContribution(club, rid).total);
  };
  const std::string heir = *std::ranges::min_element(heirs, {}, getRank);
  Clubs::setPosition(club, heir, ClubPosition::kProprieter);
  club.set("untoldPresident", heir);
}

}  // namespace

void Succession::noteVisit(Record& club, const Record& member) {
  if (Townsfolk::isOne(member.getId())) return;
  const int64_t today = Calendar::now(club.getServer(), "Day").start;
  // The starts of the last days on which at least one person of the club came.
  Value days = club["visitDays"];
  if (days.empty() || days[days.size() - 1] != today) {
    // With 14 days stored, the next new day checks against the oldest and then drops it.
    if (days.size() == kMostDaysMissed) {
      replaceLostPresident(club, days[0].asInt());
      days.eraseAt(0);
    }
    club.set("visitDays", days.add(today));
  }
  if (club["untoldPresident"] != member.getId()) return;
  club.erase("untoldPresident");
  ClubAnswers::tell(club, member.getId(), ClubPush::kPosition);
}
