/*
 * Handles donations to a club's points and the choice of a recommended point. `donate` makes its
 * checks, raises the point, and then uses up the player's donations, charges the price and gives
 * the reward for the number really given. The experience also goes to the club's count and the
 * player's contribution.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/ClubAnswers.h"
#include "server/features/clubs/club/ClubPoints.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/world/Count.h"

namespace {

// Donates to a point of the club once, or if `times` is 0, as often as the player still may today. Stops at the point's
// top level. Refuses the call if the player can't pay for all of it.
Value donate(Call& call) {
  const Ref<Record> club = Clubs::require(call.player);
  const Value &point = call.record("ClubTechnologyPoint", "pointId"), &kind = call.record("ClubDonation", "donationId");
  const std::string_view pointId = point["Id"].text();
  Count donations(call.player, "ClubDonation");
  const int64_t wanted = call.integer("times", 0, 1) == 1 ? 1 : donations.getLeft();
  call.require(std::ranges::count(point["Donations"].items(), kind["Id"]) > 0);
  call.require(ClubRules::isDonationOpen(kind["MemberLimit"].asInt32(), call.player["memberLevel"].asInt32()),
               GS_NOT_OPEN);
  call.require(!ClubPoints::isAtTop(*club, pointId), GS_CLUB_TOP_LEVEL);
  call.require(donations.getLeft() > 0, GS_NONE_LEFT_TODAY);

  const int levelBefore = Clubs::getLevel(*club);
  int64_t given = 0;
  // The top level is checked before each donation. If 5 are wanted and the third reaches the top,
  // `given` stays at 3, and only 3 are charged and rewarded.
  for (; given < wanted && !ClubPoints::isAtTop(*club, pointId); ++given)
    ClubPoints::raise(*club, pointId, kind["Exp"].asInt());
  // Counts the full experience of each donation, including what `raise` drops at the top level.
  const int64_t exp = given * kind["Exp"].asInt();
  donations.use(given);
  Payout::charge(call.player, Payout::one(kind["Type"], kind["Demand"].asInt()), given);
  Count(*club, "ClubDonated").use(exp);
  Clubs::contribute(*club, call.player.getId(), exp, call.server.now());
  Deeds::note(call.player, "donated", given, pointId);
  // The club's level changes only through the point `kLevelPoint`, so donations to other points
  // don't notify the members here.
  if (Clubs::getLevel(*club) != levelBefore) ClubAnswers::tellOthers(*club, call.player.getId(), ClubPush::kChanged);
  const Value rewards = Payout::give(call.player, Payout::times(kind["Reward"], static_cast<double>(given)));
  return Value::map({{"exp", exp}, {"rewards", rewards}, {"club", ClubAnswers::describe(*club, call.player)}});
}

Value recommendPoint(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRun);
  club->set("recommended", call.record("ClubTechnologyPoint", "pointId")["Id"]);
  return ClubAnswers::describe(*club, call.player);
}

}  // namespace

extern const Operations kDonationOperations = Operations().on(42026, donate).on(42027, recommendPoint);
