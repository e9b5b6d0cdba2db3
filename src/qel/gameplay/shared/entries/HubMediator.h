#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/shared/entries/EntryRow.h"

// A screen of tall cards, one for each row of a table that has the columns of "ChallengeEntry". Each hub is a subclass
// that names its table and uses this layout. Tests find a card as "cards.tower".
class HubMediator : public QelAreaViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/hub.csb";

  struct Hub {
    std::string_view table, titleKey, backdrop;
    // The name that the screen reports to guides when it is open; "" for none.
    std::string_view waitName;
    std::vector<std::string> currencies = {"IR_Power", "IR_Gold", "IR_Diamond"};
  };
  explicit HubMediator(Hub hub) : _hub(std::move(hub)) {}

  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;

 protected:
  // Does what a tap on the card with this id does. `data` is added to the card's own.
  void enterCard(std::string_view id, const Value& data);

 private:
  struct Card {
    EntryRow row;
    Node* node;
  };
  void showCards();
  void arrangeCards();
  void refreshSoon();

  Hub _hub;
  std::vector<Card> _cards;
  bool _isStale = false;
};
