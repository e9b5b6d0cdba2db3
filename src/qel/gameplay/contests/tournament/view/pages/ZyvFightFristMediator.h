#pragma once

#include "qel/assets/roles/RoleFigure.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"

// A preliminary round: the player's hero faces the rival's, with the other pairs below. A player who only watches sees
// the first pair.
class ZyvFightFristMediator : public ZyvPageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void showBeads();
  void showPairs();
  void showFighter(Node* side, const ZyvFightPlayer& player, const Value& hero);
  void showTime();
  std::string describeTime() const;
  void tradeBlows();

  std::vector<ZyvFightReport> _others;
  // The figures of the two heroes, as far as these are known.
  std::vector<Ref<RoleFigure>> _fighters;
  size_t _blows = 0;
};
