#pragma once

#include <string>
#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class HeroProfiles;
class StrengthenOrder;

// A full screen about one hero, opened with {`heroId`, `showArrow`}. With `showArrow` its "btn_left" and "btn_right" go
// through the owned heroes, unless the player doesn't own this one.
class HeroPagesMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  virtual void showHero() = 0;
  virtual void onHeroChanged() {}

  Inject<HeroProfiles> _heroProfiles{this};
  Value _data;
  std::string _heroId;

 private:
  void turn(int steps);
  void onClickLeft() { turn(-1); }
  void onClickRight() { turn(1); }

  Inject<StrengthenOrder> _order{this};
  std::vector<std::string> _heroIds;
};
