/*
 * Keeps what both kinds of artifact share: souls, stage rewards and the work on points, along with
 * the pictures for each stage. The constructor builds souls and rewards from the config, while the
 * derived classes fill `_pointArray` in their own constructors. `synchronize` then hands each part
 * its piece of the server's data by id or stage and finally tells the points the artifact's stage.
 */
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"

#include <algorithm>

#include "engine/drawing/Picture.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"

BasisArtifact::BasisArtifact(std::string_view id) : ArtifactGrowth(id) {
  // The size before the insertion gives the position, so the first soul gets 1.
  for (const Value& soulId : getConfig()["ArtiSoul"].items())
    _soulSlotArray.emplace_back(soulId.text(), static_cast<int>(_soulSlotArray.size()) + 1);
  for (const auto& [stage, entries] : getReward().entries()) _rewardList.emplace_back(Value(stage).asInt32(), entries);
}

void BasisArtifact::synchronize(const Value& data) {
  // The base class takes the data first, because `setPointStage` at the end reads the stage from
  // it.
  takeOver(data);
  // The present value is the default for a missing key, so partial data changes only what it
  // contains.
  _progress = data["progress"].asInt32(_progress);
  _charm = data["charm"].asInt32(_charm);
  _soulCanActiveCount = data["availableSouls"].asInt32(_soulCanActiveCount);
  // A soul that the data lacks gets a block without "lock" and keeps its state.
  for (ArtifactSoul& soul : _soulSlotArray) soul.synchronize(data["artiSouls"][soul.getId()]);
  for (ArtifactStageReward& rewards : _rewardList)
    rewards.synchronize(data["rewards"][std::to_string(rewards.getStage())]);
  for (const auto& point : _pointArray) point->synchronize(data["artiPoints"][point->getId()]);
  setPointStage();
}

// ---- points and souls

void BasisArtifact::setPointStage() {
  // Each point holds its own copy of the stage, which decides its highest level, so the copies
  // must follow whenever the stage changes.
  for (const auto& point : _pointArray) point->setStage(getStage());
}

BasisArtifactPoint* BasisArtifact::getPointById(std::string_view pointId) const {
  const auto found = std::ranges::find_if(_pointArray, [&](const auto& point) { return point->getId() == pointId; });
  return found == _pointArray.end() ? nullptr : found->get();
}

BasisArtifactPoint* BasisArtifact::getPointByIndex(int index) const {
  // The index counts from 1. With three points, 1 to 3 are valid, while 0 and 4 give null.
  return index >= 1 && index <= std::ssize(_pointArray) ? _pointArray[static_cast<size_t>(index - 1)].get() : nullptr;
}

int BasisArtifact::getSubShowLevel() const {
  int sum = 0;
  // Adds the earlier stages for points of both kinds, unlike `getSubAttrLevel`, which leaves that
  // to the point's class. With a level of 3 and earlier tops of 10, a normal point gives 13 in
  // both sums; a special point gives 13 here but 3 there.
  for (const auto& point : _pointArray) sum += point->getShowLevel() + point->getEarlierLevels();
  return sum;
}

int BasisArtifact::getSubAttrLevel() const {
  int sum = 0;
  for (const auto& point : _pointArray) sum += point->getSubAttrLevel();
  return sum;
}

void BasisArtifact::rSetPointListData() {
  // Levels are set to 0 twice: in the point objects, and in a map of the same shape as the
  // server's data that goes to `takeOver`. Without the second step, the base class would not learn
  // of the reset.
  Value points;
  for (const auto& point : _pointArray) {
    point->rSetData();
    points.edit(point->getId()).set("level", 0);
  }
  takeOver(Value::map({{"artiPoints", points}}));
}

const ArtifactSoul* BasisArtifact::getSoulSlotById(std::string_view soulId) const {
  const auto found = std::ranges::find(_soulSlotArray, soulId, &ArtifactSoul::getId);
  return found == _soulSlotArray.end() ? nullptr : &*found;
}

bool BasisArtifact::hasActiveSoul() const {
  // Only the state `kCanUnlock` counts here, not souls that are already lit.
  return std::ranges::count(_soulSlotArray, ArtifactSoulLockState::kCanUnlock, &ArtifactSoul::getLockState) > 0;
}

// ---- what stages give

std::string BasisArtifact::hasRareityEffect() const {
  const std::vector<std::string> active = getActiveMaxLevelEffects();
  // The last active effect wins, and "" means that none is active yet.
  return active.empty() ? "" : active.back();
}

std::string BasisArtifact::getMaxRareityEffect() const {
  std::string last;
  // Looks at all stages, reached or not, and lets later entries overwrite earlier ones. Entries
  // that are not on are passed over, so a, b, off gives b.
  for (const Value& skillId : getRarityChange().items())
    if (skillId.isOn()) last = skillId.asText();
  return last;
}

std::optional<BasisArtifact::RarityRise> BasisArtifact::hasUpRareityHero() const {
  // Returns at the first skill that leads to an effect record. Unknown skills and skills without
  // special effects are skipped, and of each skill only the first special effect is considered.
  for (const Value& skillId : getRarityChange().items()) {
    const develop::SkillPrototype* skill = develop::SkillPrototype::find(skillId.text());
    if (!skill || skill->getSpecialEffectIds().empty()) continue;
    if (const Value& effect = ConfigReader::getRecordById("SkillSpecialEffect", skill->getSpecialEffectIds().front()))
      return RarityRise{effect["Parameter"]["value"].asInt32(), effect["Parameter"]["heroId"].asText()};
  }
  return std::nullopt;
}

const ArtifactStageReward* BasisArtifact::findStageReward(int stage) const {
  const auto found = std::ranges::find(_rewardList, stage, &ArtifactStageReward::getStage);
  return found == _rewardList.end() ? nullptr : &*found;
}

const ArtifactReward* BasisArtifact::getRewardByRate(int rate, int stage) const {
  const ArtifactStageReward* rewards = findStageReward(stage);
  return rewards ? rewards->getRewardByRate(rate) : nullptr;
}

const std::vector<ArtifactReward>& BasisArtifact::getRewardListByStage(int stage) const {
  // The result is a reference, so the empty case needs a list that outlives the call.
  static const std::vector<ArtifactReward> kNoRewards;
  const ArtifactStageReward* rewards = findStageReward(stage);
  // A stage without rewards of its own shows those of stage `kOne`. Callers therefore can't
  // conclude from the result that the stage they asked for has rewards.
  if (!rewards) rewards = findStageReward(ArtifactStageState::kOne);
  return rewards ? rewards->getRewardArray() : kNoRewards;
}

std::vector<BasisArtifact::LeftOver> BasisArtifact::getOneGetRewards() const {
  std::vector<LeftOver> waiting;
  // Stops before the present stage, whose rewards `countReadyRewards` handles, so no reward is
  // counted in both. The pointers lead into `_rewardList`, so the result must not outlive the
  // artifact.
  for (int stage = ArtifactStageState::kOne; stage < getStage(); ++stage)
    if (const ArtifactStageReward* rewards = findStageReward(stage))
      for (const ArtifactReward& reward : rewards->getRewardArray())
        if (reward.state == ArtifactRewardState::kCanGet) waiting.push_back({stage, &reward});
  return waiting;
}

int BasisArtifact::countReadyRewards() const {
  const ArtifactStageReward* rewards = findStageReward(getStage());
  if (!rewards) return 0;
  return static_cast<int>(
      std::ranges::count(rewards->getRewardArray(), ArtifactRewardState::kCanGet, &ArtifactReward::state));
}

// ---- presentation

std::string BasisArtifact::readText(std::string_view column) const { return Strings::get(getConfig()[column].text()); }

BasisArtifact::Placing BasisArtifact::Placing::from(const Value& offset, const Value& scale) {
  // A missing scale means 1, the natural size.
  return {{static_cast<float>(offset[0].asNumber()), static_cast<float>(offset[1].asNumber())},
          static_cast<float>(scale.asNumber(1))};
}

BasisArtifact::Placing BasisArtifact::readPlacing(std::string_view offset, std::string_view scale) const {
  return Placing::from(getConfig()[offset], getConfig()[scale]);
}

std::string BasisArtifact::getPortraitPathByStage(int stage) const {
  const Value& portraits = getConfig()["FlowerImg"];
  const std::string path = pickByStage(portraits, stage + 1).asText();
  // The fallback picture replaces a path that has no picture, and any path while the switch is on.
  // An empty path stays empty in both cases, so a stage without a portrait does not gain one.
  const bool isReplaced = !path.empty() && (!Pictures::exists(path) || GameConfigs::isOn("closeSexyPortrait"));
  return isReplaced ? portraits[1].asText() : path;
}

BasisArtifact::PortraitSpine BasisArtifact::getPortraitSpine(int stage) const {
  return {getConfig()["SpineID"].asText(), pickByStage(getConfig()["SpineSkin"], stage + 1).asText()};
}

Value BasisArtifact::getUpAnimConfig(int stage) const {
  Value config = getConfig()["FlowerAnimate"]["stage" + std::to_string(stage)];
  // Only an existing entry is checked: for stage 2 that is "stage2". If its picture is missing,
  // the default one takes its place; a stage without an entry returns the empty value as it is.
  if (config && !Pictures::exists(config["Pic"].text())) config.set("Pic", Value(config["DefaultFlowerPic"]));
  return config;
}

BasisArtifact::UpParts BasisArtifact::getUpPartConfig() const {
  // The back part has its own offset and scale in one nested record, apart from the position and
  // scale of the animation.
  const Value& back = getConfig()["AnimateFinal"];
  return {getConfig()["AnimatePos"], Placing::from(back["offset"], back["scale"]),
          static_cast<float>(getConfig()["AnimiateScale"].asNumber(1))};
}
