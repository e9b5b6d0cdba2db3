#pragma once

#include "qel/gameplay/events/activity/ActivityEvents.h"
#include "qel/gameplay/events/activity/play/ranks/RankActivityWidget.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

// The page of a `RankActivity` in the hub.
class RankActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/play/rank_page.csb";

  void setupView(const Setup& setup) override {
    BaseActivityMediator::setupView(setup);
    _page = bindWidget<RankActivityWidget>("main", {Ref<RankActivity>(&getActivity<RankActivity>())});
    mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &RankActivityMediator::onDoActivityCallBack);
  }
  void resume() override { refreshView(); }

 private:
  void refreshView() { _page->refreshView(); }
  void onDoActivityCallBack(const Event& event) {
    if (event.getData()["param"]["doActivityType"] == 101) refreshView();
  }

  RankActivityWidget* _page = nullptr;
};
