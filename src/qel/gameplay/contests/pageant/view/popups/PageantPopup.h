#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

// A popup that shows a round of the season and leaves with it: {`crossId`, `roundId`}.
template <class Base>
class PageantPopup : public Base {
 public:
  void enterWithData(const Value& data) override {
    _season = _system->calcSeasonData(data).season;
    Base::enterWithData(data);
    this->mapEventListener(EVT_BEAUTY_PAGEANT_SYNCHRONIZED, &PageantPopup::onSynchronized);
  }

 protected:
  virtual void refreshView() {}

  Inject<BeautyPageantSystem> _system{this};
  Ref<BeautyPageantSeason> _season;

 private:
  void onSynchronized() {
    if (!_season || _season == _system->calcSeasonData().season) return refreshView();
    ActivityScreens::tellOver(*this);
    this->close();
  }
};
