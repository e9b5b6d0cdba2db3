#pragma once

#include "qel/gameplay/events/activity/play/myth/MythActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class MythActivityTaskMediator;
class RankListWidget;
namespace story {
class StoryDirector;
}

// The screen of the contest of the clubs: its banner, and tabs for the clubs' ranking, the clubs' tasks and the
// player's own. Tests find the tasks as "main.page2" and "main.page3".
class MythActivityMainMediator : public ActivityAreaMediator {
 public:
  MythActivityMainMediator() : ActivityAreaMediator({"Myth", "KingRank"}) {}

 protected:
  void setupView() override;

 private:
  MythActivity& getMyth() const { return getActivity<MythActivity>(); }
  const MythClubRankActivity& getClubRanking() const;
  void bindTabs();
  void showTab(int tab);
  MythActivityTaskMediator& getTaskPage(int tab);
  void showClubs();
  void onFresh();
  void onClickMyClub();

  Inject<story::StoryDirector> _storyDirector{this};
  RankListWidget* _clubs = nullptr;
  std::map<int, MythActivityTaskMediator*> _taskPages;
};
