#pragma once

#include <vector>

#include "vosk/Injectable.h"

class Node;
class SystemKeeper;
class Value;
class WaitingManager;

// The kinds of popups, in the order in which they open.
enum class HomePopup { kMatch, kNewFeature, kPosters, kRecovery, kCollection, kHeroines, kInvitation };

// Opens the popups that appear by themselves on the home screen. They open one at a time, when no other popup is open
// and the game isn't waiting for the server. While a guide runs, only new features and news of a match that was
// interrupted are shown. The switch "noHomePopups" turns all of them off, as tests do.
//
//   _homePopups->add(HomePopup::kPosters, whileAlive([this] { dispatch(PopupEvent("PailiantuView")); }));
class HomePopupQueue : public Injectable {
 public:
  // Adds a popup that opens once. When its turn comes, `open` may find that there is nothing to show and do nothing.
  void add(HomePopup kind, Callback<void()> open) { _waiting.push_back({kind, std::move(open)}); }
  // Adds a popup that opens each time the player comes to the home screen.
  void addForEveryVisit(HomePopup kind, Callback<void()> open);

  // True if a new feature has yet to be announced.
  bool hasNewFeature() const;

  // Returns the button on the home screen that leads to the feature, or null. The home screen passes this function.
  using FindEntry = Callback<Node*(std::string_view unlockId)>;
  void beginVisit(FindEntry findEntry);
  void openNext();

 private:
  struct Turn {
    HomePopup kind;
    Callback<void()> open;
  };
  void userInject() override;
  void onReport(const Event& event);
  bool isHomeFree() const;
  // Shows the new features. If `wereTold` is true, the player has already read about them, and only sees where they
  // are.
  void announce(const std::vector<Value>& features, bool wereTold);

  Inject<SystemKeeper> _systemKeeper{this};
  Inject<WaitingManager> _waitingManager{this};
  std::vector<Turn> _waiting, _regulars;
  FindEntry _findEntry;
};
