// The part of `ArtifactSystem` for the player's data, the way in, red points and the artifacts. Albums and kids have
// files of their own.

#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Format.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/ArtifactEvents.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactList.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"
#include "qel/gameplay/shared/popups/HomePopupQueue.h"
#include "qel/rules/stage/StageRules.h"
#include "qel/rules/strength/Strength.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

Value nameArtifact(std::string_view artifactId) { return Value::map({{"artifactId", artifactId}}); }

// Returns a point of the campaign as the player knows it, such as "2-5".
std::string numberStagePoint(std::string_view pointId) {
  // An id that isn't a known campaign point is shown as it stands.
  const StageRules::PointPlace* point = StageRules::findPoint(pointId);
  if (!point) return std::string(pointId);
  int order = 0;
  // Walks back along the openers, counting the point itself as 1, until an opener names no known
  // point. A chain of five on the map with index 2 gives "2-5".
  for (const auto* before = point; before; before = StageRules::findPoint(before->opener)) ++order;
  return StringFormat("{}-{}", point->map->index, order);
}

}  // namespace

// An empty group is never met, because any_of over nothing is false.
bool ArtifactConditions::isMet(const Group& group) { return std::ranges::any_of(group, &Condition::openState); }

// Once `areMet` is true, unmet alternatives are passed over. The result is also "" for an unknown
// artifact, which has no groups although `areMet` is false, so decide by `areMet` and use this
// text only for display.
std::string ArtifactConditions::findLacking() const {
  for (const Group& group : groups)
    for (const Condition& condition : group)
      if (!areMet && !condition.openState) return condition.str;
  return {};
}

// The header only forward-declares the model classes. Constructor and destructor are defined here,
// where ArtifactKidNursery and ArtifactLog are complete, because the members hold references to
// them.
ArtifactSystem::ArtifactSystem() = default;
ArtifactSystem::~ArtifactSystem() = default;

void ArtifactSystem::userInject() {
  // Comes first so that `_nursery` exists before anything can ask for it: getNursery dereferences
  // it unchecked.
  clearModels();
  _homePopups->addForEveryVisit(HomePopup::kHeroines, whileAlive([this] { checkUnlockLogPopup(); }));
  // Unlike the hook for home visits, this one is handed a `done`. It has to be passed on, so that
  // whatever follows the rewards can continue.
  _developSystem->showAfterRewards(whileAlive([this](Callback<void()> done) { checkUnlockLogPopup(std::move(done)); }));
  getInjector()->getInstance<Conditionkeeper>()->registerConditionValueFunc(
      "artifactsToRaise", whileAlive([this](const std::string&) -> Value {
        // The condition's value is a number, not a yes or no: how many artifacts can be fed to a
        // full level or have a point raised right now. The condition's parameter is ignored.
        return std::ranges::count_if(
            getArtifacts(), [this](const auto& artifact) { return checkLevelUpRedPointById(artifact->getId()); });
      }));
}

// The artifact list belongs to the player and is reset in place, while the nursery and the albums
// are replaced by new objects. Pointers to the old ones must not be kept across a login. One album
// is made for each `LogMain` row, since syncDiff only updates albums that already exist.
void ArtifactSystem::clearModels() {
  _developSystem->getPlayer()->getArtifactList()->reset();
  _nursery = make<ArtifactKidNursery>(_developSystem->getPlayer());
  for (auto& wishes : _wishes) wishes.clear();
  _logs.clear();
  for (const auto& [id, config] : ConfigReader::getDataTable("LogMain").entries())
    _logs.push_back(make<ArtifactLog>(id));
}

// ---- the player's data

void ArtifactSystem::syncLogin(std::string_view part, const Value& data) {
  // Login data is applied like a diff, which doesn't remove what it fails to mention. Without
  // clearing first, entries from an earlier login could remain.
  clearModels();
  syncDiff(part, data);
}

// The part's name can be ignored, because the module registers this system for `player` alone.
// Album blocks whose id has no `LogMain` row are skipped.
void ArtifactSystem::syncDiff(std::string_view, const Value& player) {
  const Value& develop = player["develop"];
  _developSystem->getPlayer()->getArtifactList()->synchronize(develop["artifacts"]);
  for (const auto& [id, block] : develop["artifactLogs"].entries())
    if (ArtifactLog* log = getArtifactLogById(id)) log->synchronize(block);
  // A diff without a nursery block leaves the kids as they are.
  if (develop["nursery"]) _nursery->synchronize(develop["nursery"]);
}

// Deletions are registered for `player.develop.nursery` only, so the value is already the
// nursery's own block and needs no unpacking.
void ArtifactSystem::syncDel(std::string_view, const Value& nursery) { _nursery->syncDel(nursery); }

// ---- the way in

bool ArtifactSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (const auto unlock = _systemKeeper->isUnlock("Artifact_System"); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return false;
  }
  // Only the callback receives `data`; the entrance is pushed without it.
  if (gotoView)
    gotoView(data);
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "artifactView"));
  return true;
}

bool ArtifactSystem::hasRedPoint() {
  // The lock is tested first, so a locked feature shows no red point whatever its models hold.
  return _systemKeeper->isUnlock("Artifact_System") &&
         (hasArtifactRedPoint() || hasLogRedPoint() || hasTourRedPoint() || hasKidRedPoint());
}

bool ArtifactSystem::hasArtifactRedPoint() const {
  return std::ranges::any_of(getArtifacts(),
                             [this](const auto& artifact) { return hasRedPointById(artifact->getId()); });
}

bool ArtifactSystem::hasRedPointById(std::string_view artifactId) const {
  const BasisArtifact* artifact = getArtifactById(artifactId);
  // Settles two cases at once: an unknown id gives false, and an artifact that still shows its
  // lock view has a red point only if it can be unlocked. The checks below are for opened
  // artifacts.
  if (!artifact || artifact->showLockView()) return artifact && artifact->canUnLock();
  // The cast gives null for other kinds of artifact, for which the check for the harem then drops
  // out.
  const auto* special = dynamic_cast<const ArtifactSorvane*>(artifact);
  // One reason is enough. `canUp` stands before the conditions, so these are parsed only when the
  // next stage is otherwise within reach.
  return artifact->countReadyRewards() > 0 || !artifact->getOneGetRewards().empty() || artifact->hasActiveSoul() ||
         (special && special->canIntoHarem()) || checkLevelUpRedPointById(artifactId) ||
         (artifact->canUp() && parseArtifactUnlockCondition(artifactId).areMet);
}

bool ArtifactSystem::checkLevelUpRedPointById(std::string_view artifactId) const {
  const BasisArtifact* artifact = getArtifactById(artifactId);
  if (!artifact || !artifact->isUnLock()) return false;
  // When no more experience can be added, the bag doesn't matter and only a point can still rise.
  if (!artifact->canUpExp()) return artifact->canUpPoint();
  const Value costs = artifact->getExpUpCost();
  // A cost is the price of one feed, so it is multiplied by the feeds still needed: an amount of 3
  // with 4 feeds to go takes 12 in the bag. With 11 there is no red point, even though single
  // feeds are affordable.
  const auto isHeld = [this, feeds = artifact->getNeedFeeds()](const Value& cost) {
    return _developSystem->getBagSystem()->getItemCount(cost["id"].text()) >= cost["amount"].asInt() * feeds;
  };
  return std::ranges::all_of(costs.items(), isHeld) && parseArtifactAddExpCondition(artifactId).areMet;
}

// ---- artifacts

const std::vector<Ref<BasisArtifact>>& ArtifactSystem::getArtifacts() const {
  return _developSystem->getPlayer()->getArtifactList()->getList();
}

BasisArtifact* ArtifactSystem::getArtifactById(std::string_view artifactId) const {
  return _developSystem->getPlayer()->getArtifactList()->getArtifactById(artifactId);
}

// Fails when a view is opened with a wrong id, so that the view can look the artifact up
// afterwards without meeting null.
std::string ArtifactSystem::readArtifactId(const Value& data) const {
  std::string id = data["artifactId"].asText();
  if (!getArtifactById(id)) throw std::invalid_argument("no artifact \"" + id + "\" for `artifactId`");
  return id;
}

BasisArtifactPoint* ArtifactSystem::getPointById(std::string_view artifactId, std::string_view pointId) const {
  const BasisArtifact* artifact = getArtifactById(artifactId);
  return artifact ? artifact->getPointById(pointId) : nullptr;
}

// An unknown artifact gets no groups but `areMet` set to false. An empty list from parseConditions
// would count as met, so the flag has to be given explicitly.
ArtifactConditions ArtifactSystem::parseArtifactUnlockCondition(std::string_view artifactId) const {
  const BasisArtifact* artifact = getArtifactById(artifactId);
  return artifact ? parseConditions(artifact->getUnLockCond(), artifact->getHero()) : ArtifactConditions{{}, false};
}

ArtifactConditions ArtifactSystem::parseArtifactAddExpCondition(std::string_view artifactId) const {
  const BasisArtifact* artifact = getArtifactById(artifactId);
  return artifact ? parseConditions(artifact->getAddExpCond(), artifact->getHero()) : ArtifactConditions{{}, false};
}

// From the second condition of a group on, the texts begin with "or", so that they can be joined to one line.
ArtifactConditions ArtifactSystem::parseConditions(const Value& groups, const std::string& heroId) const {
  ArtifactConditions parsed;
  for (const Value& entries : groups.items()) {
    // The reference is good only until the next emplace_back, which may move the groups; it must
    // not outlive this pass of the loop.
    ArtifactConditions::Group& group = parsed.groups.emplace_back();
    for (const Value::Entry& entry : entries.entries()) {
      group.push_back(parseCondition(entry, heroId));
      if (group.size() > 1) group.back().str = Strings::get("Artifact_Or", {{"condition", group.back().str}});
    }
    // One unmet group makes the whole result false for good. No groups at all leave it true, so an
    // artifact without conditions is open.
    parsed.areMet &= ArtifactConditions::isMet(group);
  }
  return parsed;
}

ArtifactConditions::Condition ArtifactSystem::parseCondition(const Value::Entry& condition,
                                                             const std::string& heroId) const {
  const auto& [key, wanted] = condition;
  // `HEROSTAR` is about the artifact's own heroine, whose id is not part of the condition, so it
  // is checked here. Other keys go to SystemKeeper as a map with that single entry.
  if (key != "HEROSTAR") {
    // Only the text gets the readable stage number; the check itself uses the raw entry.
    const Value shown = key == "STAGE" ? Value(numberStagePoint(wanted.text())) : wanted;
    return {_systemKeeper->isConditionReached(Value::map({condition})),
            Strings::get("Unlock_" + key, {{"value", shown}})};
  }
  // Null if the player's strength data has no such heroine; the condition then counts as unmet,
  // whatever star is wanted.
  const HeroStrength* heroine = _developSystem->getPlayer()->getStrength().findHero(heroId);
  const Value words = Value::map({{"name", HeroArt::getHeroName(heroId).name}, {"value", wanted}});
  return {
      heroine && heroine->getOwnStanding().star >= wanted.asInt(),
      wanted.asInt() > 1 ? Strings::get("Artifact_NeedsStars", words) : Strings::get("Artifact_NeedsHeroine", words)};
}

// Call this anew for each request, inside the service call's arguments. The combat is saved as
// soon as the function runs, and arguments are evaluated before the request is made; a callback
// kept for reuse would leave an old combat in place.
ArtifactSystem::Answered ArtifactSystem::afterStep(Callback<void(const Value&)> done) {
  _developSystem->savePlayerCombat();
  return whileAlive([this, done](const Response& response) {
    if (response.isSuccess())
      done(response.data);
    else
      dispatch(Event(EVT_ARTIFACT_REFUSED));
  });
}

// Unlike afterStep, this neither saves the combat nor dispatches `EVT_ARTIFACT_REFUSED`, so it
// suits requests that only collect rewards.
ArtifactSystem::Answered ArtifactSystem::showingRewards() {
  return onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); });
}

void ArtifactSystem::requestUpArtifact(std::string_view artifactId, Done done) {
  _service->requestUpArtifact(nameArtifact(artifactId), true, afterStep([done](const Value&) { done(); }));
}

// The event carries no data, so listeners read the new level from the artifact itself.
void ArtifactSystem::requestUpArtifactExp(std::string_view artifactId, int64_t feeds) {
  _service->requestUpArtifactExp(nameArtifact(artifactId).set("amount", feeds), true,
                                 afterStep([this](const Value&) { dispatch(Event(EVT_ARTIFACTEXPUP_SUCC)); }));
}

void ArtifactSystem::requestUpArtifactPoint(const std::string& artifactId, const std::string& pointId, Done done) {
  // The same map serves as the request's parameters and as the event's data, so listeners learn
  // which point has risen.
  const Value params = nameArtifact(artifactId).set("pointId", pointId);
  _service->requestUpArtifactPoint(params, true, afterStep([this, params, done](const Value&) {
                                     // The caller's `done` runs before the event reaches other
                                     // listeners.
                                     done();
                                     dispatch(Event(EVT_ARTIFACTPOINTUP_SUCC, params));
                                   }));
}

void ArtifactSystem::requestRsetArtifact(std::string_view artifactId) {
  _service->requestRsetArtifact(nameArtifact(artifactId), true, afterStep([this](const Value& data) {
                                  // Dispatched before the rewards are shown, so that listeners
                                  // hear of the new state first.
                                  dispatch(Event(EVT_ARTIFACT_RSET_SUCC));
                                  _developSystem->showRewards(data["rewards"]);
                                }));
}

void ArtifactSystem::requestArtifactActivateHarem(std::string_view artifactId, Done done) {
  _service->requestArtifactActivateHarem(nameArtifact(artifactId), true, afterStep([done](const Value&) { done(); }));
}

void ArtifactSystem::requestUnlockSoul(std::string_view artifactId, std::string_view soulId) {
  _service->requestUnlockSoul(nameArtifact(artifactId).set("soulId", soulId), true,
                              afterStep([this](const Value&) { dispatch(Event(EVT_ARTIFACTSOUL_SUCC)); }));
}

// Dispatches the same bare event as requestUnlockSoul. Listeners can't tell the two apart and have
// to read the soul's state from the artifact.
void ArtifactSystem::requestRsetSoul(std::string_view artifactId, std::string_view soulId) {
  _service->requestRsetSoul(nameArtifact(artifactId).set("soulId", soulId), true,
                            afterStep([this](const Value&) { dispatch(Event(EVT_ARTIFACTSOUL_SUCC)); }));
}

// Like the two functions below, it dispatches no artifact event on success; the player just sees
// the rewards.
void ArtifactSystem::requestArtiRewards(std::string_view artifactId, int rate) {
  _service->requestArtiRewards(nameArtifact(artifactId).set("rate", rate), true, showingRewards());
}

void ArtifactSystem::getCurrStageRewards(std::string_view artifactId) {
  _service->getCurrStageRewards(nameArtifact(artifactId), true, showingRewards());
}

void ArtifactSystem::getHistoryRewards(std::string_view artifactId) {
  _service->getHistoryRewards(nameArtifact(artifactId), true, showingRewards());
}
