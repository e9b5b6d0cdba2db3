#pragma once

#include <map>
#include <string>

#include "engine/Geometry.h"
#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamFighterWidget.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamListWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"

// The teams at the left, the current one on the camp's ground. While it is being arranged the free heroes lie below: a
// drag adds, moves or removes one.
class WOFTeamMediator : public QelAreaViewMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;

 private:
  const WOFTeam& getTeam() const {
    return *_wOFSystem->getCurrentWOFGame().getTeamBook().getTeamByIndex(_list->getCurTeamIndex());
  }
  const WOFFighter* findFighter(const std::string& heroId) const {
    return _wOFSystem->getCurrentWOFGame().getWOFPlayer().getFighterBook().getFighterById(heroId);
  }
  Node* getPlace(int position) { return child("field.place_" + std::to_string(position)); }

  void onSynchronized();
  void showTeam();
  void showMembers();
  void showFreeHeroes();
  void setArranging(bool isArranging);
  void onClickArrange();
  void onClickSave();
  void onClickCure();
  // At once without changes, else once the player agrees to lose them.
  void afterLeavingChanges(Callback<void()> goOn);

  void onTouchHero(const std::string& heroId, Node* sender, TouchEventType type);
  // 0 off all places.
  int findPosition(Vec2 worldPoint);
  // On position 0 he leaves the team.
  void put(const std::string& heroId, int position);
  const char* findMoveProblem(const std::string& heroId) const;

  Inject<HeroLookups> _heroLookups{this};
  Inject<WOFSystem> _wOFSystem{this};
  WOFTeamListWidget* _list = nullptr;
  std::map<std::string, WOFTeamFighterWidget*> _cards;
  WOFTeam::Members _members;
  bool _isArranging = false;
};
