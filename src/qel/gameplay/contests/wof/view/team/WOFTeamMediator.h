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

// The teams at the left, and the current one on the camp's ground. While the team is being arranged, the free heroes
// lie below, and a drag adds, moves or removes a hero.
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
  // Calls `goOn` at once if nothing has changed, otherwise once the player agrees to lose the changes.
  void afterLeavingChanges(Callback<void()> goOn);

  void onTouchHero(const std::string& heroId, Node* sender, TouchEventType type);
  // Returns the position at that point, or 0 if there is none.
  int findPosition(Vec2 worldPoint);
  // Puts a hero on a position. On position 0 the hero leaves the team.
  void put(const std::string& heroId, int position);
  const char* findMoveProblem(const std::string& heroId) const;

  Inject<HeroLookups> _heroLookups{this};
  Inject<WOFSystem> _wOFSystem{this};
  WOFTeamListWidget* _list = nullptr;
  std::map<std::string, WOFTeamFighterWidget*> _cards;
  WOFTeam::Members _members;
  bool _isArranging = false;
};
