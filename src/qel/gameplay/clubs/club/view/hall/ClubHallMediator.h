#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class RankListWidget;
class TabBtnWidget;
struct TabBarData;

// The club's hall, with a tab for each of its pages.
class ClubHallMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  enum Tab { kOverview = 1, kMembers, kApplicants, kInvite, kRanking };

  TabBarData makeTabs();
  bool isLocked(int tab) const;
  void showTab(int tab);
  void showPage(int tab, std::string_view viewName);
  void showRanking();
  void onClubChanged();

  TabBtnWidget* _tabs = nullptr;
  RankListWidget* _ranking = nullptr;
  int _tab = kOverview;
};
