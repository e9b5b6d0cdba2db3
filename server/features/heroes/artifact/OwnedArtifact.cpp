/*
 * Carries out the steps that a player takes with an artifact. A step checks that it is allowed,
 * takes its cost if it has one, changes `_data`, and ends in `save`, which works out the dependent
 * fields and writes the artifact back as a whole. The inherited `ArtifactGrowth` answers the
 * questions about stage, level and points, and `set` keeps it in step with `_data` along the way.
 * Payouts follow after `save`. `renewSeal` is the exception that writes without it.
 */
#include "server/features/heroes/artifact/OwnedArtifact.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/artifact/ArtifactCodes.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

bool holdsText(const Value& map, std::string_view text) {
  return std::ranges::any_of(map.entries(), [&](const Value::Entry& entry) { return entry.value.text() == text; });
}

// True if the condition is met. "HEROSTAR" asks for the stars of the artifact's own heroine, all other conditions for
// the player.
bool holdsForHeroine(const Record& player, const std::string& heroId, const Value::Entry& condition) {
  if (condition.key != "HEROSTAR") return Conditions::areMet(player, Value::map({condition}));
  const Strength strength(player.getData());
  const HeroStrength* heroine = strength.findHero(heroId);
  // If the heroine isn't found, the condition fails, even one that asks for 0 stars.
  return heroine && heroine->getOwnStanding().star >= condition.value.asInt();
}

}  // namespace

OwnedArtifact::OwnedArtifact(Record& player, std::string_view id)
    : ArtifactGrowth(id), _player(player), _data(player.get({"develop", "artifacts", id})) {
  takeOver(_data);
}

OwnedArtifact::OwnedArtifact(Call& call)
    : OwnedArtifact(call.player, call.record("ArtifactMain", "artifactId")["Id"].text()) {}

// Every group must be met, and one entry is enough for that: [{A, B}, {C}] means (A or B) and C.
// An empty list is met, an empty group is not.
bool OwnedArtifact::areMet(const Value& groups) const {
  return std::ranges::all_of(groups.items(), [this](const Value& group) {
    return std::ranges::any_of(
        group.entries(), [this](const Value::Entry& entry) { return holdsForHeroine(_player, getHero(), entry); });
  });
}

void OwnedArtifact::renewSeal() {
  if (!getLock() || !areMet(getUnLockCond())) return;
  set("lock", ArtifactLockState::kCanUp);
  // Written without `save`, which would work out the lock from the points and overwrite the state
  // just set.
  _player.set({"develop", "artifacts", getId()}, _data);
}

void OwnedArtifact::raiseStage() {
  Call::require(canUp() || showLockView(), GS_ARTIFACT_NOT_NOW);
  // Asked here even if the lock is already open, because `save` opens it as soon as all points are
  // full, without a look at the conditions.
  Call::require(areMet(getUnLockCond()), GS_ARTIFACT_CONDITION);
  beginStage(getStage() + 1);
  save();
}

void OwnedArtifact::beginStage(int stage) {
  set("stage", stage);
  set("lock", ArtifactLockState::kNotCanUp);
  // Needs the new stage to be set already, since the base level is that of the present stage. As
  // the level equals the base level, `setLevel` also clears what the former stage left.
  setLevel(getStageBaseLevel());
}

// Sets the level: the next one, or the one with which the stage began. In the second case the stage begins anew: what
// was fed is forgotten, and the points of a normal artifact start over.
void OwnedArtifact::setLevel(int level) {
  set("level", level);
  set("exp", 0);
  set("charm", level * DataReader::getConfigValue("Arti_CharmPerLevel").asInt());
  // An ordinary step up ends here, so "fed" goes on growing over all levels of the stage.
  if (level != getStageBaseLevel()) return;
  set("fed", Value::list());
  // Other types keep their point levels when a new stage begins.
  if (getArtiType() != ArtifactType::kNormal) return;
  Value points;
  for (const Value& id : getPointIds().items()) points.edit(id.text()).set("level", 0);
  set("artiPoints", points);
}

void OwnedArtifact::feed(int64_t feeds) {
  Call::require(isUnLock() && canUpExp(), GS_ARTIFACT_NOT_NOW);
  Call::require(areMet(getAddExpCond()), GS_ARTIFACT_CONDITION);
  // Cut down before anything is paid: if 10 feeds are asked for and 4 fill the level, only 4 are
  // charged.
  feeds = std::min(feeds, getNeedFeeds());
  const ConsumeFactor factor = Strength(_player.getData())
                                   .getEffectManager()
                                   .getConsumeCache()
                                   .getConsumeFactor(ConsumeEffectType::kArtifactPoint);
  const Value costs = getExpUpCost();
  for (const Value& cost : costs.items()) {
    // The factor applies to the cost of a single feed, which is then multiplied. Rounding thus
    // can't make ten feeds at once cheaper or dearer than ten single ones.
    const int64_t amount = factor.applyToCost(cost["amount"].asInt()) * feeds;
    if (amount == 0) continue;
    Inventory::take(_player, cost["id"].text(), amount);
    // Notes the reduced amount that was really taken, so that `reset` doesn't return more than was
    // paid.
    noteFed(cost["id"], amount);
  }
  set("exp", std::min(getMaxExpByLevel(), getExp() + feeds * getOnceExp()));
  save();
}

void OwnedArtifact::noteFed(const Value& itemId, int64_t amount) {
  set("fed", Rewards::merge(Value::list({_data["fed"], Payout::one(itemId, amount)})));
}

void OwnedArtifact::raisePoint(const std::string& pointId) {
  Call::require(isUnLock() && canUpPoint(), GS_ARTIFACT_NOT_NOW);
  // A normal artifact may raise any open point. The others are bound to the present offer, and the
  // point must be open in both cases.
  const bool isOffered = getArtiType() == ArtifactType::kNormal || holdsText(_data["pointLvUpChoice"], pointId);
  Call::require(isOffered && std::ranges::count(listOpenPoints(), pointId) > 0, GS_ARTIFACT_NOT_OFFERED);
  addLevel(pointId);
  save();
}

void OwnedArtifact::addLevel(const std::string& pointId) {
  Value points = _data["artiPoints"];
  points.edit(pointId).set("level", getPointLevel(pointId) + 1);
  set("artiPoints", points);
  // Each point level counts as one level of the artifact. This also sets "exp" back to 0, so the
  // next level has to be fed from the start.
  setLevel(getLevel() + 1);
  // What follows is for special artifacts. Their offer is emptied because `renewOffer`, called
  // from `save`, draws a new one only if none is left.
  if (getArtiType() != ArtifactType::kSorvane) return;
  set("pointLvUpChoice", Value::map());
  // "pos" records the order in which points were first raised: the first gets key "0", the second
  // "1". Raising a point again doesn't add it twice.
  if (Value places = _data["pos"]; !holdsText(places, pointId))
    set("pos", places.set(std::to_string(places.size()), pointId));
}

std::vector<std::string> OwnedArtifact::listOpenPoints() const {
  std::vector<std::string> open;
  for (const Value& id : getPointIds().items())
    if (!isPointAtTop(id.text())) open.push_back(id.asText());
  return open;
}

Value OwnedArtifact::reset() {
  Call::require(getArtiType() == ArtifactType::kNormal && canRset(), GS_ARTIFACT_NOT_NOW);
  Inventory::take(_player, "IR_Diamond", DataReader::getConfigValue("Arti_ResetCost").asInt());
  // Has to be read before `setLevel`, which empties "fed" on the return to the base level.
  const Value fed = _data["fed"];
  setLevel(getStageBaseLevel());
  save();
  return Payout::give(_player, fed);
}

void OwnedArtifact::enterHarem() {
  Call::require(isReadyForHarem(), GS_ARTIFACT_NOT_NOW);
  set("activateHarem", 1);
  save();
}

void OwnedArtifact::setSoul(const std::string& soulId, bool isLit) {
  Value souls = _data["artiSouls"];
  Call::require(souls.has(soulId));
  // Refuses a change to the state that the soul already has: for a lit soul the left side is true,
  // so only `isLit` = false passes.
  Call::require((souls[soulId]["lock"] == ArtifactSoulLockState::kUnlock) != isLit, GS_ARTIFACT_NOT_NOW);
  Call::require(!isLit || _data["availableSouls"].asInt() > 0, GS_ARTIFACT_NO_SOUL_LEFT);
  // A soul that is put out is stored as locked, but `renewSouls` in `save` may at once mark it as
  // ready to be lit, since its share is free again.
  souls.edit(soulId).set("lock", isLit ? ArtifactSoulLockState::kUnlock : ArtifactSoulLockState::kLock);
  set("artiSouls", souls);
  save();
}

Value OwnedArtifact::claimRewards(int firstStage, int lastStage, int rate) {
  Value due = Value::list();
  for (int number = firstStage; number <= lastStage; ++number) {
    const std::string stage = std::to_string(number);
    for (const Value& step : getConfig()["Reward"][stage].items()) {
      const std::string key = step["Rate"].asText();
      // A `rate` of 0 lets every step through. With stages 1 to 3 and a rate of 50, at most the 50
      // percent step of each stage is paid. Steps not yet reached or already claimed are skipped.
      if ((rate != 0 && step["Rate"] != rate) || _data["rewards"][stage][key] != ArtifactRewardState::kCanGet) continue;
      _data.edit("rewards").edit(stage).set(key, ArtifactRewardState::kHasGet);
      due.add(Payout::listOf(step["Reward"]));
      if (step["log"]) due.add(Payout::one(step["log"]));
    }
  }
  Call::require(!due.empty(), GS_NOT_DONE);
  save();
  return Payout::giveOrRefuse(_player, Rewards::merge(due));
}

void OwnedArtifact::raiseTo(int level) {
  if (getStage() == ArtifactStageState::kNone) beginStage(ArtifactStageState::kOne);
  while (getLevel() < level && !isMaxStage()) {
    // A full stage is left only when a further level is still wanted, which is why a target that
    // just fills a stage stops there. Its rewards must be marked before `beginStage`, because
    // `renewRewards` looks at the present stage alone.
    if (getAllPointLvMax()) {
      renewRewards();
      beginStage(getStage() + 1);
    }
    const Value costs = getArtiType() == ArtifactType::kNormal ? getExpUpCost() : Value();
    // Nothing is taken from the player, but the full price is noted, so a later `reset` pays it
    // out as if it had been fed.
    for (const Value& cost : costs.items()) noteFed(cost["id"], cost["amount"].asInt() * getNeedFeeds());
    const auto lowest = [this](const std::string& id) { return getPointLevel(id); };
    // Keeps the points even: with levels 2, 1, 1 the second is raised, as the first of the lowest.
    // There must be an open point, so a full stage has to be left before this.
    addLevel(std::ranges::min(listOpenPoints(), {}, lowest));
  }
  save();
}

// Offers points of a special artifact to choose from. The offer stays until one of them is raised.
void OwnedArtifact::renewOffer() {
  if (getArtiType() != ArtifactType::kSorvane || !canUpPoint() || !_data["pointLvUpChoice"].empty()) return;
  std::vector<std::string> open = listOpenPoints();
  Lots::shuffle(open);
  // With 2 open points and a configured 3, both are offered. The shuffle before it makes the first
  // ones a random choice.
  open.resize(std::min<size_t>(open.size(), DataReader::getConfigValue("Arti_ChoiceCount").asInt()));
  Value offer = Value::map();
  for (const std::string& pointId : open) offer.set(std::to_string(offer.size()), pointId);
  set("pointLvUpChoice", offer);
}

// Marks the rewards that the stage's progress has reached. They can still be claimed after a reset.
void OwnedArtifact::renewRewards() {
  const std::string stage = std::to_string(getStage());
  set("progress", static_cast<int>(getStagePercent()));
  // Only steps without a state are marked, so a claimed reward doesn't become claimable again. The
  // progress is cut to a whole number first: 99.9 counts as 99 and doesn't reach a step of 100.
  for (const Value& step : getConfig()["Reward"][stage].items())
    if (const std::string key = step["Rate"].asText(); !_data["rewards"][stage][key].isOn())
      if (step["Rate"].asInt() <= _data["progress"].asInt())
        _data.edit("rewards").edit(stage).set(key, ArtifactRewardState::kCanGet);
}

// Works out which souls can be lit: one more with each stage after the first.
void OwnedArtifact::renewSouls() {
  const auto soulIds = getConfig()["ArtiSoul"].items();
  const auto isLit = [this](const Value& id) {
    return _data["artiSouls"][id.text()]["lock"] == ArtifactSoulLockState::kUnlock;
  };
  if (soulIds.empty()) return;
  // In stage 4 with 2 souls lit, 4 - 1 - 2 = 1 more can be lit. All unlit souls are then marked as
  // ready, and lighting one locks the rest again.
  const int64_t available = getStage() - 1 - std::ranges::count_if(soulIds, isLit);
  set("availableSouls", available);
  for (const Value& id : soulIds)
    if (!isLit(id))
      _data.edit("artiSouls")
          .edit(id.text())
          .set("lock", available > 0 ? ArtifactSoulLockState::kCanUnlock : ArtifactSoulLockState::kLock);
}

void OwnedArtifact::set(std::string_view key, Value value) {
  // `ArtifactGrowth` must learn of the change at once, because steps such as `addLevel` ask it for
  // values between two calls of `set`. It comes before the next line, which moves `value` away.
  takeOver(Value::map({{std::string(key), value}}));
  _data.set(key, std::move(value));
}

void OwnedArtifact::save() {
  set("lock", getAllPointLvMax() && !isMaxStage() ? ArtifactLockState::kCanUp : ArtifactLockState::kNotCanUp);
  // These three change only `_data`, so they have to run before the single write at the end.
  renewOffer();
  renewRewards();
  renewSouls();
  _player.set({"develop", "artifacts", getId()}, _data);
}
