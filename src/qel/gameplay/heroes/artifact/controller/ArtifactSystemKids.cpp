// The part of `ArtifactSystem` for tours, for the kids that they find, and for the duos that kids form.

#include <algorithm>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/heroes/artifact/ArtifactEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"

namespace {

// The common start of the requests about one kid. Callers chain `set` to add further keys, such as
// "name" or "rid".
Value nameKid(std::string_view kidUid) { return Value::map({{"kidUid", kidUid}}); }

}  // namespace

// ---- tours

RecoveringPoints ArtifactSystem::getTourPower() const {
  const BagEntry* power = _developSystem->getBagSystem()->getEntryById(CurrencyIdKind::kArtifactTour);
  // A bag without an entry for tour power counts as no points rather than as an error.
  if (!power) return RecoveringPoints::ofTours(0, 0);
  // The bag holds the count as it stood at the last recovery. `at` brings it up to the server's
  // present time, so points that have come back since then count without new bag data.
  return RecoveringPoints::ofTours(power->count, power->item->getLastRecoverTime())
      .at(GameServerAgent::remoteTimestamp());
}

std::string ArtifactSystem::getTourPowerUpItemId() { return ConfigReader::getConfigValue("Tour_EnergyItem").asText(); }

bool ArtifactSystem::hasTraveller() const {
  return std::ranges::any_of(getArtifacts(), [](const auto& artifact) { return artifact->isUnLock(); });
}

bool ArtifactSystem::hasTourRedPoint() const {
  // The unlocked artifact is a precondition for both causes: full tour power alone shows no red
  // point while nobody can travel. With a traveller, either full power or a tour record is enough.
  return hasTraveller() && (getTourPower().isFull() || _nursery->getTourRecord());
}

void ArtifactSystem::requestArtifactRandomTour(Toured done) {
  // `done` gets only the "tours" entry of the answer, and only after a success. The three tour
  // requests share this contract, so a caller can treat their results alike.
  _service->requestArtifactRandomTour({}, true, onSuccess([done](const Value& data) { done(data["tours"]); }));
}

void ArtifactSystem::requestArtifactOneKeyTour(Toured done) {
  _service->requestArtifactOneKeyTour({}, true, onSuccess([done](const Value& data) { done(data["tours"]); }));
}

void ArtifactSystem::requestArtifactSelectTourOption(int option, Toured done) {
  _service->requestArtifactSelectTourOption(Value::map({{"option", option}}), true,
                                            onSuccess([done](const Value& data) { done(data["tours"]); }));
}

void ArtifactSystem::requestUseTourEnergyItem(Done done) {
  _service->requestUseTourEnergyItem({}, true, onSuccess([done] { done(); }));
}

// ---- kids

bool ArtifactSystem::hasKidRedPoint() const {
  // One of the four causes is enough. The growing kids are judged by the server's time, so the
  // result can change without new data and has to be asked for again rather than kept.
  return _nursery->getGrowingKidList().hasRedPoint(GameServerAgent::remoteTimestamp()) || _nursery->hasNews() ||
         !_newDuos.empty() || !getWishes(KidWishKind::kReceived).empty();
}

ArtifactKid* ArtifactSystem::getArtifactKidByUid(std::string_view kidUid) const {
  return _nursery->getKidByUid(kidUid);
}

void ArtifactSystem::requestChangeKidName(std::string_view kidUid, std::string_view name, Done done) {
  _service->requestChangeKidName(nameKid(kidUid).set("name", name), true, onSuccess([done] { done(); }));
}

void ArtifactSystem::requestTutoringKid(std::string_view kidUid, Done done) {
  _service->requestTutoringKid(nameKid(kidUid), true, afterStep([done](const Value&) { done(); }));
}

void ArtifactSystem::requestOneKeyTutoringKids(Done done) {
  _service->requestOneKeyTutoringKids({}, true, afterStep([done](const Value&) { done(); }));
}

void ArtifactSystem::requestUseKidEnergyItem(std::string_view kidUid) {
  _service->requestUseKidEnergyItem(nameKid(kidUid), true, {});
}

void ArtifactSystem::requestKidGraduate(std::string_view kidUid, Done done) {
  // `done` runs before the wishes are asked for, so the caller need not wait for a second answer.
  // The request is needed here because `startAfterLogin` skips it for players without a graduate,
  // and this kid may be the first one.
  _service->requestKidGraduate(nameKid(kidUid), true, afterStep([this, done](const Value&) {
                                 done();
                                 requestWishes(KidWishKind::kReceived);
                               }));
}

void ArtifactSystem::requestBuyKidListSlot(ArtifactKidCategory category) {
  _service->requestBuyKidListSlot(Value::map({{"category", category}}), true, {});
}

void ArtifactSystem::requestKidRetakeSkill(std::string_view kidUid, ArtifactKidRetakeType step, Done done) {
  _service->requestKidRetakeSkill(nameKid(kidUid).set("type", step), true, afterStep([done](const Value&) { done(); }));
}

void ArtifactSystem::requestKidAbroad(std::string_view kidUid) {
  _service->requestKidAbroad(nameKid(kidUid), true, showingRewards());
}

// ---- duos

// A push only leads to a request for wishes. The server keeps news of duos until the nursery's screen is open and asks
// for them.
void ArtifactSystem::listenPush() {
  _service->addPushHandler(KidRules::kNewsPush,
                           whileAlive([this](int, const Value&) { requestWishes(KidWishKind::kReceived); }));
}

// Asks for wishes that came while the player was away. Only players with a graduate can accept one.
void ArtifactSystem::startAfterLogin() {
  if (_nursery->getKidCount(ArtifactKidCategory::kGraduated) > 0) requestWishes(KidWishKind::kReceived);
}

void ArtifactSystem::requestWishes(KidWishKind kind) {
  // One handler serves both requests below. `kind` is captured so that the answer lands in the
  // list that belongs to the request, even if requests of both kinds are under way together.
  const Answered keep = onSuccess([this, kind](const Value& data) {
    // The nursery has to take in the fellows first, because the loop below looks each of them up
    // there by uid.
    _nursery->syncFellow(data["fellows"]);
    std::vector<Ref<ArtifactKid>>& wishes = _wishes[static_cast<int>(kind)];
    // The answer replaces the list as a whole, so a wish that the server no longer sends
    // disappears here too. An empty answer leaves an empty list.
    wishes.clear();
    for (const Value& fellow : data["fellows"].items())
      wishes.emplace_back(_nursery->getFellowByUid(fellow["babyUid"].asText()));
    dispatch(Event(EVT_ARTIFACTKID_WISHES));
    // Received wishes are one of the causes in `hasKidRedPoint`, so a changed list can switch the
    // red point on or off.
    dispatch(Event(EVT_REDPOINT_REFRESH));
  });
  // Each kind other than `kPublic` is fetched as received wishes.
  if (kind == KidWishKind::kPublic)
    _service->getKidPublicProposal({}, false, keep);
  else
    _service->getKidSocialReceive({}, false, keep);
}

void ArtifactSystem::publishKidRequire(std::string_view kidUid, std::string_view rid, Done done) {
  const Answered published = afterStep([done](const Value&) { done(); });
  // `rid` selects the audience: an empty one publishes the wish to everybody, any other sends it
  // to that one player.
  if (rid.empty())
    _service->publishKidRequireToPublic(nameKid(kidUid), true, published);
  else
    _service->publishKidRequireToPlayer(nameKid(kidUid).set("rid", rid), true, published);
}

void ArtifactSystem::revokeKidSocialRequire(std::string_view kidUid) {
  _service->revokeKidSocialRequire(nameKid(kidUid), true, {});
}

void ArtifactSystem::acceptKidProposal(std::string_view babyUid, std::string_view kidUid, KidWishKind kind) {
  // This has to come before the request, while the state from before the duo still stands.
  _developSystem->savePlayerCombat();
  _service->acceptKidProposal(nameKid(kidUid).set("babyUid", babyUid), true,
                              whileAlive([this, kind](const Response& response) {
                                // A success may have formed a duo, which `refreshKidSocialStatus`
                                // then finds. The wishes of the same kind are fetched again after
                                // a failure too, so that the list shows what the server still
                                // offers.
                                if (response.isSuccess()) refreshKidSocialStatus();
                                requestWishes(kind);
                              }));
}

void ArtifactSystem::rejectKidProposal(std::string_view babyUid) {
  // The response is not looked at: after a success or a failure, the fresh list of received wishes
  // tells what is left.
  _service->rejectKidProposal(Value::map({{"babyUid", babyUid}}), true,
                              whileAlive([this](const Response&) { requestWishes(KidWishKind::kReceived); }));
}

void ArtifactSystem::refreshKidSocialStatus() {
  _service->refreshKidSocialStatus({}, false, onSuccess([this](const Value& data) {
                                     // New uids join those that `takeNewDuos` has not collected
                                     // yet. Replacing the list would lose duos that the player has
                                     // not been told about.
                                     for (const Value& uid : data["engaged"].items()) _newDuos.add(uid);
                                     // The test covers the whole list, not just this answer. If
                                     // one uid still waits from before and the answer brings none,
                                     // the events go out again.
                                     if (_newDuos.empty()) return;
                                     dispatch(Event(EVT_ARTIFACTKID_ENGAGED));
                                     dispatch(Event(EVT_REDPOINT_REFRESH));
                                   }));
}

// Kids that have left the nursery meanwhile, by going abroad, are left out.
Value ArtifactSystem::takeNewDuos() {
  // Taking the list also empties it, so each stored uid is handed out at most once and the red
  // point loses this cause. Uids that the filter below drops are forgotten as well.
  const Value told = std::exchange(_newDuos, {});
  Value uids = Value::list();
  // A kid must still be found and still have a lover to be reported, because the uids may have
  // waited here for some time.
  for (const Value& uid : told.items())
    if (const ArtifactKid* kid = getArtifactKidByUid(uid.text()); kid && kid->getLover()) uids.add(uid);
  return uids;
}
