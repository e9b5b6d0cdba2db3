#pragma once

#include <vector>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/challenges/spStage/model/SpStagePoint.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class BattleRoad;
class DevelopSystem;
class HeroLookups;
class RankService;
class SpStageService;
class SystemKeeper;

// The special stages. They pay gold, experience and food for the damage that the team does in a minute, a few times a
// day.
class SpStageSystem : public Actor, public EntryKeeper {
 public:
  // Returns the stages in the order of their `Index`.
  const std::vector<SpStagePoint>& getStages() const { return _stages; }
  // Returns the first stage if there is none with that id.
  SpStagePoint& getStage(std::string_view stageId);
  bool isPointOpen(const SpStagePoint& stage, std::string_view pointId) const;
  bool hasBoxToTake(const SpStagePoint& stage) const;
  // Returns those of the heroes who may be shown on this server.
  std::vector<std::string> filterHeroList(const Value& heroIds) const;
  // True if the heroes' level page shows a red point for the experience stage: the player has tries left there, and has
  // never passed its last open point.
  bool hasRedPointByFirstPassExpStageInStreng();

  void requestEnterBattle(const std::string& stageId, const std::string& pointId);
  void requestBox(const std::string& stageId, size_t index);
  void requestBestReports(const std::string& stageId, Callback<void()> callback);
  void showRanks(size_t firstStage);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  // Only updates the red points, since the server sends the new number of tries.
  void doReset(std::string_view, const Value&, const Value&) override { dispatch(Event(EVT_REDPOINT_REFRESH)); }
  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  std::string findLastOpenPoint(const SpStagePoint& stage) const;
  void showResult(const BattleRoad& road, const Value& answer);

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<RankService> _rankService{this};
  Inject<SpStageService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
  std::vector<SpStagePoint> _stages;
};
