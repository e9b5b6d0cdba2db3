#pragma once

#include <map>
#include <optional>
#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/model/map/WOFPrototypes.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

// A cell that the server has told of.
struct WOFGrid {
  WOFCell logicPos;
  const WOFGridPrototype* prototype = nullptr;
  // The rid of the cell's owner, or "" if the cell belongs to nobody.
  std::string owner;
  // The hero or enemy who leads the cell's guards, as `WOFTeamIconWidget::showLead` takes them; `Value()` for the
  // player's own cells and under fog.
  Value guards;
  // The middle cell of the building that covers this cell.
  std::optional<WOFCell> buildingPos;

  WOFCell getLogicPos() const { return logicPos; }
  const std::string& getOwner() const { return owner; }
  const WOFGridPrototype* getGridProtype() const { return prototype; }
};

// The home, a fort or a boss.
struct WOFBuilding {
  WOFCell logicPos;
  const WOFBuildingPrototype* prototype = nullptr;
  std::string owner;
  // The name that the builder has typed, or "".
  std::string ownName;

  WOFCell getLogicPos() const { return logicPos; }
  const std::string& getOwner() const { return owner; }
  std::string getType() const { return prototype->getType(); }
  std::string getSubType() const { return prototype->getSubType(); }
  WOFSize getSize() const { return prototype->getSize(); }
  std::string getImg() const { return prototype->getImg(); }
  std::string getName() const { return ownName.empty() ? prototype->getName() : ownName; }
};

// An item that lies on a cell until a team fetches it.
struct WOFItem {
  WOFCell logicPos;
  const WOFItemPrototype* prototype = nullptr;

  WOFCell getLogicPos() const { return logicPos; }
  const WOFItemPrototype* getItemPrototype() const { return prototype; }
};

// A quarter of the map. Its cells form ranges, which the player unlocks one by one. An area is open until the map says
// otherwise.
class WOFArea {
 public:
  explicit WOFArea(const std::string& id) : _areaProtype(WOFPrototypeFactory::getInstance()->getAreaPrototype(id)) {}

  const WOFAreaPrototype* getAreaProtype() const { return _areaProtype; }
  WOFAreaState getState() const { return _state; }
  void setState(WOFAreaState state) { _state = state; }

  // Adds a range, unless the area has one with that key.
  void addRange(const std::string& key, WOFRangeState range) { _ranges.emplace(key, range); }
  const WOFRangeState* getRange(const std::string& key) const {
    return _ranges.contains(key) ? &_ranges.at(key) : nullptr;
  }
  std::map<std::string, WOFRangeState>& getRanges() { return _ranges; }

 private:
  const WOFAreaPrototype* _areaProtype;
  WOFAreaState _state = WOFAreaState::kUnlock;
  std::map<std::string, WOFRangeState> _ranges;
};
