#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"

// A page inside the tournament's main view.
class ZyvPageMediator : public QelAreaViewMediator {
 public:
  // Shows a page on the node, in place of what the node held.
  static ZyvPageMediator* embed(BaseViewMediator& host, Node* place, std::string_view viewName, const Value& data = {});

  virtual void setupView(const Value& data) = 0;
  // Called when the page is opened as a screen of its own.
  void enterWithData(const Value& data) override { setupView(data); }
  // Called when the player is back from another screen.
  virtual void onRefreshCombat() {}

 protected:
  const ZyvFight& getHeat() const { return _system->getZyvFight(); }
  // Calls `refresh` at once, and then each second for as long as the page lives.
  void everySecond(const Callback<void()>& refresh);

  Inject<ZyvFightSystem> _system{this};
};
