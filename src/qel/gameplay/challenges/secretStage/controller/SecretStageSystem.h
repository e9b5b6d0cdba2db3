#pragma once

#include <map>

#include "foundation/Mat4.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class DevelopSystem;
class SecretStageService;
class SystemKeeper;

// The secret stages: maps of points, each with a "secret": a rule that makes its enemies stronger. Tries are free, and
// the first win of a point pays. A map that is passed meets the condition "STARSTAGE".
class SecretStageSystem : public Actor, public EntryKeeper {
 public:
  struct Matrix {
    // How many heroes a team has with its substitutes, how many places a wave has, and how many substitutes there are.
    int maxTeamNum, maxWaveNum, substitutes;
  };
  // The enemies by wave and position, which both count from 1. Each is the data of the enemy's icon.
  using Enemies = std::map<int, std::map<int, Value>>;

  static std::string getMapName(std::string_view mapId);
  static Matrix getBattleMatrix(std::string_view pointId);
  static std::string getEnemyName(std::string_view pointId);
  static Enemies getPointEnemy(std::string_view pointId);

  bool isMapOpen(const Value& map) const;
  bool isPointOpen(std::string_view pointId) const;
  bool isPointPassed(std::string_view pointId) const { return _passed.has(pointId); }
  // Returns the last open point: the next one to win, or the last one won if the next is still locked.
  std::string getCurrentPointId() const;
  // Returns the team that the player has saved for the map, or else their main team.
  Value getTeam(std::string_view mapId) const;

  void requestTeamUp(const std::string& mapId, const Value& team, Callback<void()> callback);
  void requestAutoTeamUp(const std::string& mapId, Callback<void()> callback);
  void requestEnterBattle(const std::string& pointId);
  // Opens the popup with players who have won the map's points.
  void requestPassRecord(const std::string& mapId);
  void requestPlayReport(const std::string& reportId, const std::string& pointId);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<SecretStageService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Value _passed, _teams;
};
