#pragma once

#include <set>

#include "vosk/Actor.h"

class BagSystem;
class HomePopupQueue;

// Flower props are flowers for the collection room. When the player gets the first one of a kind, this System shows it
// off. Props that the player has at the login don't count as new.
class FlowerPropSystem : public Actor {
 public:
  void syncLogin(std::string_view part, const Value& items) override;
  void syncDiff(std::string_view part, const Value& items) override;

 private:
  std::vector<std::string> takeNewProps(const Value& items);

  Inject<BagSystem> _bagSystem{this};
  Inject<HomePopupQueue> _homePopups{this};
  std::set<std::string> _knownProps;
};
