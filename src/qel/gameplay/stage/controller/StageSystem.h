#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "qel/base/server/Request.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

struct BattlePlan;
class BattleRoad;
struct BattleSceneData;
class DevelopSystem;
class StageService;
class SystemKeeper;

// The points of the main line: which there are, and the way into their battles and back.
class StageSystem : public Actor, public EntryKeeper {
 public:
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  void describeEntry(std::string_view entryId, EntryState& state) override;

  // The records of "StagePoint" that have enemies, in their order.
  std::vector<Value> getPoints() const;
  bool isPassed(const std::string& pointId) const { return _passedPoints.contains(pointId); }

  // {`mapId`, `pointId`}. The callback runs when the battle begins.
  void requestEnter(const Value& params, const std::vector<std::string>& loadingList, bool blockUI,
                    Callback<void()> entered = {});
  // The same for a point alone: its id begins with its map's.
  void requestEnter(const std::string& pointId);

  // Opens the point's battle: {`playerData`, `logicSeed`, `dataSeed`} as the server sends them.
  struct Start {
    bool isAuto = false;
    std::string speed;      // "": as the player left it
    bool isSettled = true;  // the server hears of the result
    std::vector<std::string> loadingList;
  };
  Ref<BattleSceneData> makeBattle(const std::string& pointId, const Value& battleData, const Start& start);
  // With the sample team, for looking at battles without a server.
  void startSampleBattle(const std::string& pointId, const Start& start);
  static Value makeSampleTeam();

  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  BattlePlan makePlan(const std::string& pointId, const Value& battleData, const Start& start);
  void adjustBattle(BattleSceneData& battle, const std::string& pointId, const Start& start) const;
  void showResult(BattleRoad& road, const Value& answer);

  Inject<StageService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  std::set<std::string> _passedPoints;
};
