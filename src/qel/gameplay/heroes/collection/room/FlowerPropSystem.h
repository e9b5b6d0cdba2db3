#pragma once

#include <set>

#include "vosk/Actor.h"

class BagSystem;
class HomePopupQueue;

// Celebrates the first flower prop of each kind, but not those that the login brings.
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
