/*
 * Adds the rules of boss fights to a point of the road. The star count from `sync` drives nearly
 * everything: it decides which boss is next, whether the point is passed and what it earns.
 * `checkChallenge` combines the two unlock rules, `checkLevel` and `checkPreStar`, which can also
 * be read singly for their descriptions.
 */
#include "qel/gameplay/campaign/stage/adventure/AdventureStagePoint.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/LevelLock.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/stage/AdventureRules.h"

void AdventureStagePoint::sync(const Value& data) {
  // A change without `stars` is judged by the count already held, so it can't undo a pass. With
  // three bosses, `stars` 2 gives false and 3 gives true. The copy is needed because `data` is
  // const.
  BaseStagePoint::sync(Value(data).set("isPass", data["stars"].asInt(getStarCount()) >= getTotalStarCount()));
}

AdventureStagePoint::Rule AdventureStagePoint::checkLevel() const {
  const Value& level = getUnlockCondition()["level"];
  // A point without a level condition returns the default `Rule`, which counts as reached and has
  // no texts.
  if (!level) return {};
  const StageLock lock = lockUntilLevel(*getPlayer(), level.asInt32(), "STAGE_NO_OPEN_NOTICE01");
  return {lock.isUnlocked, lock.tip, Strings::get("AdventureStage_Unclock2", {{"level", level}})};
}

AdventureStagePoint::Rule AdventureStagePoint::checkPreStar() const {
  // Indexes start at 1, so the first point of a map has its predecessor on the map before. If that
  // map or point isn't found, the rule counts as reached.
  const bool isOnSameMap = getIndex() > 1;
  const BaseStageMap* map =
      isOnSameMap ? getOwner() : getOwner()->getOwner()->getMapByIndex(getOwner()->getIndex() - 1);
  const BaseStagePoint* before = map ? map->getPointById(getConfig()["prePoint"].text()) : nullptr;
  const bool isReached = !before || before->getStarCount() >= getUnlockCondition()["preStar"].asInt();
  return {isReached, isReached ? "" : Strings::get(isOnSameMap ? "AdventureStage_Tip5" : "Stage_Elite_Text1"),
          Strings::get("AdventureStage_Unclock1")};
}

StageLock AdventureStagePoint::isUnlock() const {
  const Rule level = checkLevel();
  return {level.isReached, level.tip};
}

StageLock AdventureStagePoint::checkChallenge() const {
  // This comes first because a point without a boss left has nothing to fight, whatever the other
  // rules say.
  if (isAllPass()) return {false, Strings::get("Adventure_RoadEnd")};
  if (const Rule before = checkPreStar(); !before.isReached) return {false, before.tip};
  return isUnlock();
}

const Value& AdventureStagePoint::getStarCondition() const {
  // Static, because the method returns a reference that must outlive the call.
  static const Value kNone;
  return kNone;
}

std::string AdventureStagePoint::describeStar(int star) const {
  const Value& boss = ConfigReader::requireRecordById("StageAdventureBoss", getBossId()[star - 1].asText());
  return Strings::get(boss["Name"].text());
}

// With three bosses, 0 stars give boss 1, 2 stars give boss 3, and 3 stars still give 3 instead of
// running past the list.
int AdventureStagePoint::getBossIndex() const { return std::min(getStarCount() + 1, getTotalStarCount()); }

const Value& AdventureStagePoint::getBoss() const {
  return ConfigReader::requireRecordById("StageAdventureBoss", getBossId()[getBossIndex() - 1].asText());
}

double AdventureStagePoint::getBattleFactor() const {
  return AdventureRules::getOfBoss(getConfig()["BattleFactor"], getStarCount() + 1).asNumber();
}

int64_t AdventureStagePoint::getBattleValueByIndex(int index) const {
  return AdventureRules::getOfBoss(getConfig()["BattleValue"], index).asInt();
}

Value AdventureStagePoint::getTimeReward() const {
  Value output = Value::map();
  AdventureRules::addOutput(output, getConfig(), getStarCount());
  return output;
}
