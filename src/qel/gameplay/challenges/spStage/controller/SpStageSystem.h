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

// The stages that pay gold, experience and food for a minute's damage, a few times a day.
class SpStageSystem : public Actor, public EntryKeeper {
 public:
  // By their `Index`.
  const std::vector<SpStagePoint>& getStages() const { return _stages; }
  // The first for an id that none has.
  SpStagePoint& getStage(std::string_view stageId);
  bool isPointOpen(const SpStagePoint& stage, std::string_view pointId) const;
  bool hasBoxToTake(const SpStagePoint& stage) const;
  // Those who may be shown on this server.
  std::vector<std::string> filterHeroList(const Value& heroIds) const;
  // For the heroes' level page: the experience stage has an open point that he never passed, and a challenge left.
  bool hasRedPointByFirstPassExpStageInStreng();

  void requestEnterBattle(const std::string& stageId, const std::string& pointId);
  void requestBox(const std::string& stageId, size_t index);
  void requestBestReports(const std::string& stageId, Callback<void()> callback);
  void showRanks(size_t firstStage);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  // The server tells the new counts, which effects may have raised.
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
