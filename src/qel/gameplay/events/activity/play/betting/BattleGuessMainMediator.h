#pragma once

#include "qel/gameplay/events/activity/play/betting/BattleGuessActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class AmountWidget;
class BagSystem;
class RankSystem;

// The screen of the bets: the two sides of one battle and the stake, over a strip with the day's battles. With
// {`enterReport`}, after a replay, it opens with the last bet.
class BattleGuessMainMediator : public ActivityAreaMediator {
 public:
  BattleGuessMainMediator() : ActivityAreaMediator({"Bet_Config"}) {}
  void enterWithData(const Value& data) override { _showsLastBet = data["enterReport"].isOn(); }

 protected:
  void setupView() override;

 private:
  BattleGuessActivity& getBets() const { return getActivity<BattleGuessActivity>(); }
  // Returns null while there are no battles, between one day's and the next day's.
  const BattleGuessRecord* findShown() const;
  void bindButtons();
  void onBattlesCame();
  void select(size_t index);
  void showStrip();
  void showBattle();
  void showSide(Node* side, const std::optional<BattleGuessPlayer>& player, const std::string& rid);

  void onClickSide(bool isAttacker);
  void onClickBet();
  void showOutcome(const Value& rewards);
  void onClickReplay();
  void onClickRanks();
  void onClickRankRewards();
  std::string getBoardId() const;

  Inject<BagSystem> _bagSystem{this};
  Inject<RankSystem> _rankSystem{this};
  AmountWidget* _stake = nullptr;
  size_t _shown = 0;
  std::string _pickedRid;
  bool _showsLastBet = false;
};
