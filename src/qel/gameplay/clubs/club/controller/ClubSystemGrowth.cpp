// The part of ClubSystem for donations and training.

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "engine/stage/Aim.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/service/ClubService.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

int ClubSystem::getMaxDonateCount() const { return ConfigReader::getConfigValue("Club_Donation_Most").asInt32(); }

// Returns a copy, since `getTechPoints` builds its list anew for this call and the list is gone
// afterwards. Both ids must match, so a known point under another `techId` gives an empty result.
std::optional<ClubTechPoint> ClubSystem::getTechPoint(std::string_view techId, std::string_view pointId) const {
  for (const ClubTechPoint& point : getClub()->getTechPoints())
    if (point.techId == techId && point.id == pointId) return point;
  return {};
}

bool ClubSystem::isDonationPointUnlock(int memberLimit) const {
  return ClubRules::isDonationOpen(memberLimit, _developSystem->getPlayer()->getMemberLevel());
}

void ClubSystem::requestClubDonate(std::string_view, std::string_view pointId, const ClubDonationKind& kind,
                                   int times) {
  // Uses `ask` rather than `askForClub`, because the event needs `exp` from the answer and the
  // callback of `askForClub` gets no data. The club is taken before the event, so that listeners
  // read the new state.
  ask(ClubRequest::kDonate, Value::map({{"pointId", pointId}, {"donationId", kind.id}, {"times", times}}),
      [this](const Value& data) {
        takeClub(data["club"]);
        Aim::endRow();  // so that a quick second tap can't use up another donation
        dispatch(Event(EVT_CLUBDONATE_SUCC, Value::map({{"exp", data["exp"]}})));
      });
}

void ClubSystem::requestRecommendPoint(const std::string& pointId) {
  askForClub(ClubRequest::kRecommend, Value::map({{"pointId", pointId}}), {});
}

// ---- Training

std::string ClubSystem::getSeenKey(int kind) const {
  // The player's id keeps accounts on one device apart: id "42" and kind 3 give
  // "42clubPracticeSeen3". If the key changed, the times already stored would no longer be found.
  return _developSystem->getPlayer()->getRid() + "clubPracticeSeen" + std::to_string(kind);
}

bool ClubSystem::getClubPraticeRedPointStatus(int kind) const {
  const int64_t seenAt = UserDefaults::getInt(getSeenKey(kind));
  // The stored time hides the point just for its own game day, so nothing has to be reset on the
  // next one.
  if (!getHasJoinClub() || TimeUtil::isSameDay(seenAt, GameServerAgent::remoteTimestamp(), kGameDay)) return false;
  // `getPlayerCount` includes the player, so in a club of 1 there is nobody else to boost.
  if (kind == 3) return getGivesLeft() > 0 && getClubInfoOj()->getPlayerCount() > 1;
  // An empty spot counts for kind 1, not for kind 2. With one empty spot and one trainee that can
  // still gain, kind 1 gives true and kind 2 false.
  return std::ranges::any_of(getClub()->getClubPractice().getSpots(), [kind](const ClubTrainSpot& spot) {
    return kind == 1 ? !spot.briefInfo : spot.briefInfo && !spot.canAddExp;
  });
}

void ClubSystem::setClubPraticeRedPointStatus(int kind) {
  // Stores the server's time, because the getter compares it with the server's time. The device's
  // clock may show another day.
  UserDefaults::setInt(getSeenKey(kind), GameServerAgent::remoteTimestamp());
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

int ClubSystem::getGivesLeft() const {
  const int most = ConfigReader::getConfigValue("ClubTrainGiveTimes").asInt32();
  // If the limit were 5, 3 gives would leave 2, and 6 would leave 0 rather than -1.
  return std::max(0, most - getClub()->getClubPractice().getDailyGiveTimes());
}

void ClubSystem::askForSpots(ClubRequest request, const Value& params, Answered callback, bool blockUI) {
  const auto onAnswer = [this, callback](const Value& data) {
    // The spots are set first, because kinds 1 and 2 of the red points are worked out from them
    // when listeners ask again.
    getClub()->getClubPractice().setSpots(data["trainingHeroes"]);
    dispatch(Event(EVT_REDPOINT_REFRESH));
    callback(data);
  };
  ask(request, params, onAnswer, blockUI);
}

void ClubSystem::requestOwnTrainSpots(Done callback) {
  askForSpots(ClubRequest::kOwnSpots, {}, [callback](const Value&) { callback(); });
}

void ClubSystem::requestOpenTrainSpot(const std::string& spotId, Done callback) {
  askForSpots(ClubRequest::kOpenSpot, Value::map({{"spotId", spotId}}), [callback](const Value&) { callback(); });
}

void ClubSystem::requestChangeSelfClubTrainingTeam(const Value& data, Answered callback) {
  askForSpots(ClubRequest::kSetTrainees, data, callback);
}

void ClubSystem::requestQueryClubTrainBoostInfo(Answered callback) { ask(ClubRequest::kBoostInfo, {}, callback); }

void ClubSystem::requestQueryPlayerTrainBoostInfo(const std::string& rid, Answered callback) {
  ask(ClubRequest::kMemberSpots, Value::map({{"rid", rid}}), callback);
}

void ClubSystem::requestClubTrainBoostPlayer(const std::string& rid, const std::string& configId, Answered callback) {
  ask(ClubRequest::kBoost, Value::map({{"rid", rid}, {"configId", configId}}), callback);
}

void ClubSystem::requestAutoClubTrainBoostOnce(Answered callback) { ask(ClubRequest::kBoostOnce, {}, callback); }

void ClubSystem::requestAutoClubTrainBoostAll(Answered callback) { ask(ClubRequest::kBoostAll, {}, callback); }

void ClubSystem::requestSetClubTrainStarPlayer() {
  // Sends the whole list of marked players, not just a change, so `ClubPractice` must hold the new
  // marks before the call.
  Value rids = Value::list();
  for (const std::string& rid : getClub()->getClubPractice().getStarPlayer()) rids.add(rid);
  ask(ClubRequest::kMarks, Value::map({{"rids", rids}}), {}, false);
}
