#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class SystemKeeper;

// A stage of the campaign: a row of maps that open one after the other. Indexes count from 1.
class BaseStage : public Injectable {
 public:
  // Applies a change {`stageMaps`}. The first call builds all maps. Later calls throw for a map that this game doesn't
  // know, after they have updated the others.
  virtual void sync(const Value& data);

  StageType getType() const { return _type; }
  StageLock isUnlock() const;
  Player* getPlayer() const;

  int getMapCount() const { return static_cast<int>(_maps.size()); }
  const std::vector<Ref<BaseStageMap>>& getMaps() const { return _maps; }
  // The next three return null if there is no such map or point.
  BaseStageMap* getMapByIndex(int index) const;
  BaseStageMap* getMapById(std::string_view mapId) const;
  BaseStagePoint* getPointById(std::string_view pointId) const;

  // Returns how many maps are open; 0 while the stage is locked.
  int getUnlockMapCount() const;
  // Returns how many maps are passed, up to the first that isn't.
  int getMaxPassMapIndex() const;
  // Returns the last point of the road that is passed, or null. Hidden points and points that can be done only once
  // don't lie on it.
  BaseStagePoint* getCurPassPoint() const;
  // Returns the first point of the road that isn't passed, or null if all are.
  BaseStagePoint* getNextPoint() const;

  virtual std::string getStageName() const = 0;
  // Returns the layout of a map's page.
  virtual std::string getMapCsbName() const = 0;
  virtual std::string_view getTeamType() const = 0;
  // Returns the feature that opens the substitutes' bench of the stage's team. Empty if the bench is always open.
  virtual std::string_view getStoolUnlockId() const = 0;

 protected:
  // `className` is the name in error messages.
  BaseStage(StageType type, std::string_view className) : _type(type), _className(className) {}

  virtual const Value& getMapIds() const;
  virtual Ref<BaseStageMap> createMap(const std::string& mapId) const = 0;

 private:
  void buildMaps(const Value& stageMaps);
  void layRunBoxRoute(const StagePointBox& start) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  StageType _type;
  std::string_view _className;
  std::vector<Ref<BaseStageMap>> _maps;
};
