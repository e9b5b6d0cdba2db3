#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class CostLineWidget;
class RecruitCard;
class RecruitPool;

// The result of a draw. The cards are dealt in pages of ten and then turn one by one. For a new or a rare hero the
// turning stops, and the hero's entrance is shown. "Skip" shows only the entrances of new heroes. The node is a copy of
// "asset/ui/recruit/cards".
class DrawnCardsWidget : public BaseWidget {
 public:
  struct Options {
    Value rewards;
    // True if the widget is in a popup. Then a hero's entrance must be a popup, too.
    bool isInPopup = false;
    Callback<void()> onOk, onAgain;
  };
  DrawnCardsWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Offers another draw once all cards are turned. Call it after each change of the player's data, since the price may
  // change.
  void offerAgain(const RecruitPool& pool, const Value& costs);
  void stopOffering();
  // For the back key: skips the turning, shows the next page, or leaves.
  void goOn();

 protected:
  void userInject() override;

 private:
  void dealPage();
  void turnNext();
  void showEntrance(const RecruitCard& card);
  void skip();
  void showButtons();
  void leave();
  bool isLastPage() const { return _first + _cards.size() >= _options.rewards.size(); }
  void after(float seconds, Callback<void()> step);

  Options _options;
  std::vector<RecruitCard*> _cards;
  CostLineWidget* _cost = nullptr;
  // `_first` is the position of the page's first card among the rewards. `_next` is the position on the page of the
  // card that turns next.
  size_t _first = 0, _next = 0;
  bool _isSkipping = false, _offersAgain = false;
};
