#pragma once

#include "qel/gameplay/clubs/club/model/ClubCard.h"
#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"

class ClubEmblemWidget;
class EditBox;
class LuaTableView;
class TabBtnWidget;

// The screen for a player without a club: lists clubs and invitations, and lets the player found a club.
class ClubApplyMediator : public ClubPageMediator {
 public:
  // Moves the tabs to the edge of the screen, as on other screens. The page itself stays in the middle.
  void adjustCustom(const LayoutFrame& frame);
  void enterWithData(const Value& data) override;
  void refreshView() override;

 private:
  enum Tab { kClubs = 1, kInvitations, kFound };

  void bindBrowsing();
  void bindFounding();
  void showTab(int tab);
  void onScrolled();
  void requestPage();
  void fillRow(Node* row, int index);
  const std::vector<ClubCard>& getShownClubs() const;

  void onClickSearch();
  void onClickJoin(const ClubCard& card);
  void setApplied(const std::string& clubId, bool hasApplied);
  void onClickFound();

  TabBtnWidget* _tabs = nullptr;
  LuaTableView* _table = nullptr;
  EditBox *_searchBox = nullptr, *_nameBox = nullptr;
  ClubEmblemWidget* _emblems = nullptr;
  int _tab = kClubs, _chosen = 0;
  std::vector<ClubCard> _clubs;
  std::string _searched;
  bool _hasMore = false;
};
