#pragma once

#include <map>

#include "foundation/Mat4.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class DevelopSystem;
class SecretStageService;
class SystemKeeper;

// Maps of points whose enemies each have a secret. Tries are free; the first pass pays, and a passed map meets the
// condition "STARSTAGE".
class SecretStageSystem : public Actor, public EntryKeeper {
 public:
  struct Matrix {
    // Slots of a team with its substitutes, and places of a wave.
    int maxTeamNum, maxWaveNum, substitutes;
  };
  // Wave to position, both from 1, to the data of the enemy's icon.
  using Enemies = std::map<int, std::map<int, Value>>;

  static std::string getMapName(std::string_view mapId);
  static Matrix getBattleMatrix(std::string_view pointId);
  static std::string getEnemyName(std::string_view pointId);
  static Enemies getPointEnemy(std::string_view pointId);

  bool isMapOpen(const Value& map) const;
  bool isPointOpen(std::string_view pointId) const;
  bool isPointPassed(std::string_view pointId) const { return _passed.has(pointId); }
  // The next that he may pass; the last passed one when there is none.
  std::string getCurrentPointId() const;
  // His main team until he has saved one for the map.
  Value getTeam(std::string_view mapId) const;

  void requestTeamUp(const std::string& mapId, const Value& team, Callback<void()> callback);
  void requestAutoTeamUp(const std::string& mapId, Callback<void()> callback);
  void requestEnterBattle(const std::string& pointId);
  // Opens their popup.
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
