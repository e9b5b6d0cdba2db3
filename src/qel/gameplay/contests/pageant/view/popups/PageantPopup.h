#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

// Base of the popups that show a round of the season: {`crossId`: the season's id, `roundId`}. They close once the next
// season has begun.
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
