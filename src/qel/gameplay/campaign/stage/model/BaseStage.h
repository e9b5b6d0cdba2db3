#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class SystemKeeper;

// A row of maps that open one after the other. Indexes count from 1.
class BaseStage : public Injectable {
 public:
  // {`stageMaps`}. The first builds every map; one that this game doesn't know throws, after the others are done.
  virtual void sync(const Value& data);

  StageType getType() const { return _type; }
  StageLock isUnlock() const;
  Player* getPlayer() const;

  int getMapCount() const { return static_cast<int>(_maps.size()); }
  const std::vector<Ref<BaseStageMap>>& getMaps() const { return _maps; }
  // Null when there is none.
  BaseStageMap* getMapByIndex(int index) const;
  BaseStageMap* getMapById(std::string_view mapId) const;
  BaseStagePoint* getPointById(std::string_view pointId) const;

  // The maps from 1 to this are open; 0 while the stage is locked.
  int getUnlockMapCount() const;
  int getMaxPassMapIndex() const;
  // The last numbered point that is passed, and the first that isn't.
  BaseStagePoint* getCurPassPoint() const;
  BaseStagePoint* getNextPoint() const;

  virtual std::string getStageName() const = 0;
  // The layout of its pages.
  virtual std::string getMapCsbName() const = 0;
  virtual std::string_view getTeamType() const = 0;
  // The feature that opens its substitutes' bench; empty: always open.
  virtual std::string_view getStoolUnlockId() const = 0;

 protected:
  // `className` is for messages.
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
