#pragma once

#include <optional>
#include <set>
#include <vector>

#include "engine/nodes/Node.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattleRecord.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "story/script/Vocabulary.h"

class ClubSystem;
class LuaTableView;
class SystemKeeper;
class TeamBattleSystem;

// The popup with the heroes whom friends and club mates lend. The player puts them into the team and takes them out
// again.
class TeamBattleInviteMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  struct Entry {
    TeamBattleRecord record;
    // The combat power of the lent hero. The list is sorted by it, the strongest first.
    int64_t sort = 0;
  };

  void bindControls();
  void updateView();
  void updateCellByChexkBox();
  void reloadList();
  void createCell(Node* cell, const TeamBattleRecord& record);
  void touchForTableview();
  void onClickTab(int tab);
  void onClickCheckBox(std::string_view role, bool isSelected);
  void onClickInvite(TBInviteAction action, const TeamBattleRecord& record);
  void onInvited(const Event& event);
  void onEnterClubSucc();

  Inject<ClubSystem> _clubSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<TeamBattleSystem> _teamBattleSystem{this};
  TBInviteType _tab = TBInviteType::kFriend;
  std::set<std::string_view> _roles;
  std::vector<Entry> _shown;
  LuaTableView* _list = nullptr;
  // How many entries were shown when the next page was requested. Empty if no page is on its way.
  std::optional<size_t> _shownAtRequest;
  bool _startsAtBeginning = false;
};
