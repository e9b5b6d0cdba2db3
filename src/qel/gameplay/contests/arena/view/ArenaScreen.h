#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/arena/ArenaEvents.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"

// A screen over the arena, which closes when the season ends.
class ArenaScreen : public QelAreaViewMediator {
 public:
  void onRegister() override {
    QelAreaViewMediator::onRegister();
    mapEventListener(EVT_ARENA_GETDATACLOSEVIEW, &ArenaScreen::closeOnce);
    mapEventListener(EVT_ARENA_REFRESHARENABYERROR, &ArenaScreen::closeOnce);
  }

 protected:
  void closeOnce() {
    if (!std::exchange(_isClosed, true)) dismiss();
  }

  Inject<ArenaSystem> _arenaSystem{this};

 private:
  bool _isClosed = false;
};
