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

// A star box: it opens once the player has enough stars on the map. A box that was taken stays taken.
struct StarBox {
  int stars = 0;
  StageBoxState boxState = StageBoxState::kCannotReceive;
  // The state before the last `sync`. Only main maps keep it.
  std::optional<StageBoxState> lastState;
  std::string rewardId, bubbleRewardId;
};

// How the road goes on from a numbered point. Its animation reaches the next numbered point at the frame `stopFrame`.
// `boxPos` is the place of the point's element, measured from the point's lower left corner.
struct RouteStop {
  int stopFrame = 0;
  // The frame at which the side path to a once-only point opens; 0 if it opens at `stopFrame`.
  int onceFrame = 0;
  Vec2 boxPos{140, 70};
};

// A map of a stage: a row of points, and boxes for their stars. Maps and points count from 1, star boxes from 0. Points
// beside the road, which are hidden or can be won only once, aren't numbered.
class BaseStageMap : public Object {
 public:
  // Applies a change {`points`, `starRewards`, `runBoxes`, `continueDiamondTime`}, in which each field may be missing.
  // The first call builds the points.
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
  // True if all numbered points are passed.
  bool isPass() const;

  // The next three leave out the hidden point, which only `getHidePoint` and `getPointById` find.
  int getPointCount() const { return static_cast<int>(_points.size()); }
  const std::vector<Ref<BaseStagePoint>>& getPoints() const { return _points; }
  BaseStagePoint* getPointByIndex(int index) const;
  BaseStagePoint* getPointById(std::string_view pointId) const;
  virtual BaseStagePoint* getHidePoint() const { return nullptr; }

  // The next two count the stars of the numbered points only.
  int getCurrentStarCount() const;
  int getTotalStarCount() const;
  // Returns the star boxes, the one for the fewest stars first.
  const std::vector<StarBox>& getMapBoxData() const { return _starBoxes; }
  Value getStarBoxRewards(size_t box) const;
  // Returns true if a main map's box became ready with the last `sync`, but only once. Always false on other maps.
  bool takeJustReady(size_t box);

  bool hasRedPoint() const;
  // True if "take all" finds something on the map: star boxes, plain boxes, or rewards of hard points.
  bool hasPlainRewards() const;

  // Returns {`amount`}: how many diamonds the map hides, or `Value()` if it hides none.
  Value getContinueDiamonds() const;
  // Returns how many of the hidden diamonds the player has taken.
  int getContinueDiamondTime() const { return _continueDiamondTime; }
  const Value& getStageEventPoint() const { return _getConfig()["EventPoint"]; }

  // Returns the layout of the map's road, with the nodes "point_1" and on, or null if there is none.
  virtual Ref<Node> createRouteView() const = 0;
  // Returns the picture behind the road, or an empty string.
  virtual std::string getBgPath() const = 0;
  Ref<Image> createBg() const;
  // Returns a stop for each numbered point but the last.
  virtual std::vector<RouteStop> getBuildingStatePicsMap() const = 0;

 protected:
  explicit BaseStageMap(std::string mapId) : _id(std::move(mapId)) {}

  const Value& _getConfig() const;
  // Returns the ending that the map's `Look` gives to its pictures' names, such as "_night". Empty without a `Look`.
  std::string getLookEnding() const;
  virtual Ref<BaseStagePoint> createPoint(const std::string& pointId) const = 0;
  virtual void buildPoints();
  virtual std::string_view getPointsKey() const { return "points"; }
  virtual bool keepsLastStates() const { return false; }
  // Makes the point known by its id, and gives it the index after the last point.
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
