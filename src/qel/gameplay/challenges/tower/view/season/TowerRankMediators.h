#pragma once

#include "qel/gameplay/challenges/tower/view/TowerViewConfig.h"
#include "qel/gameplay/challenges/tower/view/season/TowerScreen.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

class BaseRankRecord;
class ClubSystem;
class DevelopSystem;
class RankList;
class RankSystem;
class TowerStage;

// The tower's leaderboards: a tab for each phase of the season, and one for today's score. Its data is {`tabType`: the
// tab to show, from 1, else that of the current phase}.
class TowerRankMediator : public TowerScreen {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPage(int tab);
};

// Base of the leaderboards' two kinds of pages. After a request that fails, no further rows are asked for.
class TowerRankPage : public QelAreaViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/tower/rank_page.csb";

  void onRegister() override;
  void enterWithData(const Value& data) override { setupView(data); }
  virtual void setupView(const Value& data) = 0;

 protected:
  void onDispose() override;
  // Shows a leaderboard from its first row on. `list` holds its rows once `request` has called back.
  void showBoard(RankBoard board, RankList* list);
  virtual void request(int64_t first, int64_t last, Callback<void()> done) = 0;
  virtual RankRow describe(const BaseRankRecord& record) const = 0;
  // Returns the player's own row for a leaderboard that doesn't list them.
  virtual RankRow describeUnranked() const { return {}; }

 private:
  void deliverRows(int64_t first, int64_t last, const RankBoard::Deliver& deliver);

  RankListWidget* _board = nullptr;
  RankList* _list = nullptr;
  bool _isRequesting = false;
};

// The leaderboard of a phase, by what the phase counts. Where clubs are ranked by their score, the players have a
// second list. Its data is {`tabType`}.
class TowerSeasonRankMediator : public TowerRankPage {
 public:
  void setupView(const Value& data) override;

 private:
  enum SubTab { kPersonal = 1, kClub = 2 };
  void showList(int subTab);
  const TowerViewConfig::RankLook& getLook() const;
  RankRow describeRow(const Value& row) const;
  void request(int64_t first, int64_t last, Callback<void()> done) override;
  RankRow describe(const BaseRankRecord& record) const override;
  RankRow describeUnranked() const override;

  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<TowerSystem> _towerSystem{this};
  TowerStage* _stage = nullptr;
  int _subTab = kClub;
};

// The leaderboard of today's score, with the floor that each player has reached.
class TowerScoreRankMediator : public TowerRankPage {
 public:
  void setupView(const Value& data) override;

 private:
  void request(int64_t first, int64_t last, Callback<void()> done) override;
  RankRow describe(const BaseRankRecord& record) const override;

  Inject<RankSystem> _rankSystem{this};
};
