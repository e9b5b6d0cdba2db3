#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubSystem;
class ClubWarRankList;
class ClubWarRankRecord;
class ClubWarSystem;
class DevelopSystem;
class LuaTableView;
class PlayerInfoSystem;
class RankSystem;

// The war's damage leaderboard, with the reward for each place. Opens with {`rankType`, `businessType`}. The first page
// must have been requested before.
class ClubWarRankMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  ClubWarRankList& getRanks() const;
  // Returns the rewards by place, in the form that `RankBands` describes.
  static const Value& getBands();
  void showBestPlayer();
  void showFigure(const ClubWarRankRecord& best);
  void showWorship(const ClubWarRankRecord& best);
  void showOwnRow();
  void tick();
  void fillRow(Node* row, int64_t rank);
  void showPlace(Node* row, int64_t rank);
  void showHead(Node* box, const std::string& headId, const std::string& frameId, int level);
  void requestNextPage();
  void onPage(int64_t countBefore);
  void showBestPlayersCard();
  void leave() { close(); }

  Inject<ClubWarSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<RankSystem> _rankSystem{this};

  int _rankType = 0;
  std::string _businessType;
  // The last place that is shown.
  int64_t _bound = 20;
  bool _isAsking = false;
  LuaTableView* _table = nullptr;
};
