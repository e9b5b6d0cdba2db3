#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/play/myth/MythActivity.h"

class ActivitySystem;
class LuaTableView;
namespace story {
class StoryDirector;
}

// The popup with the ranking within the player's club, and the club's own place. Takes {`activityId`,
// `activityChildId`, `rewards`: the id of the reward for the club's place}.
class MythActivityPlayerRankTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  const MythPlayerRankActivity& getRanking() const { return _myth->getPlayerRankList(); }
  bool isKingRank() const { return _myth->getType() == "KingRank"; }
  void showOwnRow();
  void showClubPlace();
  void fillCell(Node* cell, int index);
  void requestNextPage();
  void showNextPage(int countBefore);
  void onClubChanged();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
  Ref<MythActivity> _myth;
  std::string _childId;
  LuaTableView* _table = nullptr;
  bool _isAsking = false;
  // The height at which the layout shows the club's place, above the text of the gap to the next club.
  float _placeY = 0;
};
