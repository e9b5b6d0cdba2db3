/*
 * Fills the podium when the page is set up, and again after a reconnection, once the data has been
 * requested anew.
 */
#pragma once

#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"

// The podium of the best three.
class ZyvFightShowMediator : public ZyvPageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void showPodium();
  void showPlace(int rank, const ZyvFightPlayer& player);
  void throwConfetti();
  void onReconnected() { _system->requestData(false, bind(&ZyvFightShowMediator::showPodium)); }
};
