#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class CostLineWidget;
class RecruitCard;
class RecruitPool;

// What a draw brought, in pages of ten cards that are dealt and then turn one by one. A new or rare hero stops it for
// his entrance. "Skip" passes over all but new heroes. On a copy of "asset/ui/recruit/cards".
class DrawnCardsWidget : public BaseWidget {
 public:
  struct Options {
    Value rewards;
    // Shown over popups, so that a hero's entrance must be one too.
    bool isInPopup = false;
    Callback<void()> onOk, onAgain;
  };
  DrawnCardsWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Without this there is no "again". Prices change: to be called with each news of the player.
  void offerAgain(const RecruitPool& pool, const Value& costs);
  void stopOffering();
  // For the back key: skips, turns the page, or leaves.
  void goOn();

 protected:
  void userInject() override;

 private:
  void dealPage();
  void turnNext();
  void showEntrance(const RecruitCard& card);
  void skip();
  void showButtons();
  bool isLastPage() const { return _first + _cards.size() >= _options.rewards.size(); }
  void after(float seconds, Callback<void()> step);

  Options _options;
  std::vector<RecruitCard*> _cards;
  CostLineWidget* _cost = nullptr;
  // Of the rewards: the page's first. Of its cards: the one whose turn it is.
  size_t _first = 0, _next = 0;
  bool _isSkipping = false, _offersAgain = false;
};
