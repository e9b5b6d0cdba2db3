#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

class BaseStage;
class Image;
class Node;

// A box of the map's bar. Once it was taken it stays so.
struct StarBox {
  int stars = 0;
  StageBoxState boxState = StageBoxState::kCannotReceive;
  // Before the last sync; only main maps keep it.
  std::optional<StageBoxState> lastState;
  std::string rewardId, bubbleRewardId;
};

// Where the road's animation reaches the next numbered point. Frames; `boxPos` is from the point's lower left corner.
struct RouteStop {
  int stopFrame = 0;
  // Here the side path to a once-only point opens; 0: with the stop before.
  int onceFrame = 0;
  Vec2 boxPos{140, 70};
};

// A chapter: a row of points, and boxes for their stars. Indexes count from 1.
class BaseStageMap : public Object {
 public:
  // {`points`, `starRewards`, `runBoxes`, `continueDiamondTime`}, each only when it changed. The first builds the
  // points.
  void sync(const Value& mapData);

  const std::string& getId() const { return _id; }
  virtual std::string getConfigName() const { return "StageMap"; }
  std::string getName() const;
  StageType getType() const;
  int getIndex() const { return _index; }
  void setIndex(int index) { _index = index; }
  BaseStage* getOwner() const { return _owner; }
  void setOwner(BaseStage* stage) { _owner = stage; }

  StageLock isUnlock() const;
  int getNeededLevel() const { return _getConfig()["Level"].asInt32(); }
  // All numbered points are.
  bool isPass() const;

  // Without the hidden point, which only its id finds.
  int getPointCount() const { return static_cast<int>(_points.size()); }
  const std::vector<Ref<BaseStagePoint>>& getPoints() const { return _points; }
  BaseStagePoint* getPointByIndex(int index) const;
  BaseStagePoint* getPointById(std::string_view pointId) const;
  virtual BaseStagePoint* getHidePoint() const { return nullptr; }

  // Of the numbered points.
  int getCurrentStarCount() const;
  int getTotalStarCount() const;
  // The lowest threshold first.
  const std::vector<StarBox>& getMapBoxData() const { return _starBoxes; }
  Value getStarBoxRewards(size_t box) const;
  // Whether it became ready with the last sync; true only once.
  bool takeJustReady(size_t box);

  bool hasRedPoint() const;
  // Star boxes, plain boxes and the rewards of hard points, which one tap takes together.
  bool hasPlainRewards() const;

  // {`amount`}: the diamonds of its ring, or nothing; and how many were taken.
  Value getContinueDiamonds() const;
  int getContinueDiamondTime() const { return _continueDiamondTime; }
  const Value& getStageEventPoint() const { return _getConfig()["EventPoint"]; }

  // Its page: the layout with "point_1" and on, or nothing; the picture behind it, or "".
  virtual Ref<Node> createRouteView() const = 0;
  virtual std::string getBgPath() const = 0;
  Ref<Image> createBg() const;
  // One fewer than it has numbered points.
  virtual std::vector<RouteStop> getBuildingStatePicsMap() const = 0;

 protected:
  explicit BaseStageMap(std::string mapId) : _id(std::move(mapId)) {}

  const Value& _getConfig() const;
  // Its `Look` as the end of its picture's name: "_night"; nothing for the plain one.
  std::string getLookEnding() const;
  virtual Ref<BaseStagePoint> createPoint(const std::string& pointId) const = 0;
  virtual void buildPoints();
  virtual std::string_view getPointsKey() const { return "points"; }
  virtual bool keepsLastStates() const { return false; }
  // Known by its id, with the index after the last.
  void adopt(const Ref<BaseStagePoint>& point);

  bool _showDiamondAnim = true;

 private:
  void buildStarBoxes();
  void syncPoint(std::string_view pointId, Value data);
  void judgeStarBoxes(const Value& starRewards);
  bool hasReadyStarBox() const;

  std::string _id;
  int _index = 0;
  BaseStage* _owner = nullptr;
  std::vector<Ref<BaseStagePoint>> _points;
  std::map<std::string, Ref<BaseStagePoint>, std::less<>> _pointsById;
  std::vector<StarBox> _starBoxes;
  int _continueDiamondTime = 0;
};
