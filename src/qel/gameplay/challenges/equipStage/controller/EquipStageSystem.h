#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/heroes/hero/team/Team.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/rules/challenge/EquipStageRules.h"
#include "vosk/Actor.h"

class CustomDataSystem;
class DevelopSystem;
class EquipStageService;
class EventPointsSystem;
struct BattlePlan;

// The equipment stages, which are open on certain weekdays and pay in equipment. The strength of their enemies follows
// the combat power of the player's own heroes. A few wins a day are free.
class EquipStageSystem : public Actor, public EntryKeeper {
 public:
  void synchronize(const Value& data);

  int64_t getLeftTimes() const { return _challengeTime.value_or(2); }
  bool hasChallengeTimes() const { return getLeftTimes() > 0; }
  int64_t getMaxChallengeTimes() const;
  int64_t getBoughtTimes() const { return _boughtTimes; }
  int64_t getMostBuys() const;
  // Returns the seconds until the tries are renewed.
  int64_t getResetCountdown() const;
  // True if there are tries left. Always false for players who have never looked at the mode.
  bool hasRedPointByTimes() const;

  bool isStageOpen(std::string_view stageId) const;
  const Value& getShowPointIdList(std::string_view stageId) const;
  const Team& getTeam(const std::string& stageId) const { return *_teams.at(stageId); }

  bool isPassPoint(std::string_view stageId, std::string_view pointId) const;
  bool isPassPointByDifficulty(int64_t difficulty) const;
  bool isPointClose(std::string_view stageId, std::string_view pointId) const;
  bool isPointLevelReached(std::string_view pointId) const;
  int64_t getPointDifficulty(std::string_view pointId) const;
  std::optional<EquipStageRules::Place> getStageByPoint(std::string_view pointId) const {
    return EquipStageRules::findPoint(pointId);
  }
  // Returns the combat power that the game recommends for the point. It depends on how many days the mode has been open
  // to the player; 0 if "StageEquip_CombatPower" has no bracket for today.
  int64_t getRecommendCombatShow(std::string_view pointId) const;

  void requestBuyChallengeTimes(Callback<void()> callback);
  void requestStageAutoTeamUp(const std::string& stageId, Callback<void()> callback);
  void requestStageTeamUp(const std::string& stageId, const Value& team, Callback<void()> callback, bool isAutoSave);
  // Starts a battle: {`pointId`, `stageSect`: the stage's id, `team`}.
  void requestEnterEquipStage(const Value& params);
  // Plays a recorded battle. Returns false if it has no `records`.
  bool enterBattleWithReport(const std::string& stageId, const Value& battleData);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override { return hasRedPointByTimes(); }
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view, const Value& data) override { synchronize(data); }

 protected:
  void userInject() override;

 private:
  BattlePlan planBattle(const Value& answer, const Value& pointId, const Value& stageId);
  void syncTeam(const std::string& stageId, const Value& team);

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<EquipStageService> _equipStageService{this};
  Inject<EventPointsSystem> _eventPoints{this};
  std::optional<int64_t> _challengeTime;
  int64_t _challengeUpdateTime = 0, _boughtTimes = 0, _cachedCombat = 0, _openTime = 0;
  Value _eqStageMap;
  std::map<std::string, Ref<Team>> _teams;
};
