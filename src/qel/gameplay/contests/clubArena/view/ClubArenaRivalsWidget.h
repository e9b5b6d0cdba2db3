#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaTheme.h"

class BagSystem;
class ClubArenaSystem;
class ClubSystem;

// The three rivals of a theme, the challenges left, and the way from a tap to a battle.
class ClubArenaRivalsWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showTheme(const Ref<ClubArenaThemeEntry>& theme);
  void refreshMyChallengeInfo();
  void refreshMyChallengeTimes();
  void runPlayerListAnim(float delay = 0.09f);
  // Returns the challenge button of the second rival, or null if there is none.
  Node* getGuideTarget() const { return _cards.size() > 1 ? _cards[1]->child("btn_challenge") : nullptr; }

 protected:
  void userInject() override;

 private:
  struct Challenge {
    int64_t rank = 0;
    std::string rid;
    bool isQuickPk = false;
  };
  void refreshPlayerCellByIndex(size_t index, const ClubArenaChallengePlayer& rival);
  void showFigure(Node* card, const ClubArenaChallengePlayer& rival);
  void showChangeCost();
  bool checkQuickPk(const ClubArenaChallengePlayer& rival) const;
  // The diamonds that the next challenge and the next change of rivals cost, or `Value()` if none can be bought today.
  Value getNextPurchaseCost() const;
  Value getNextChangeCost() const;

  void onChallengeClicked(const Challenge& challenge);
  // Offers another challenge. `then` runs after the purchase.
  void onAddTimesClicked(Callback<void()> then);
  void onChangePlayerClicked();

  Inject<BagSystem> _bagSystem{this};
  Inject<ClubArenaSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
  Ref<ClubArenaThemeEntry> _theme;
  std::vector<Node*> _cards;
};
