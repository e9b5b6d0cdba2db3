#pragma once

#include <vector>

#include "vosk/Injectable.h"

class Node;
class SystemKeeper;
class Value;
class WaitingManager;

// In the order in which they open.
enum class HomePopup { kMatch, kNewFeature, kPosters, kRecovery, kCollection, kHeroines, kInvitation };

// What opens by itself on the home screen: one at a time, when nothing else is open or awaited, and never in a guide,
// but for new features, which guides wait for, and a running match, which waits for nobody. The switch "noHomePopups"
// keeps them all back, as tests do.
//
//   _homePopups->add(HomePopup::kPosters, whileAlive([this] { dispatch(PopupEvent("PailiantuView")); }));
class HomePopupQueue : public Injectable {
 public:
  // Once. When its turn comes, `open` may also find that there is nothing to show.
  void add(HomePopup kind, Callback<void()> open) { _waiting.push_back({kind, std::move(open)}); }
  // Each time the player comes to the home screen.
  void addForEveryVisit(HomePopup kind, Callback<void()> open);

  // Is due, or waits for its turn.
  bool hasNewFeature() const;

  // For the home screen, which tells where the button of a feature is; null for none.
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
  // Those that the player has read of only fly to their places.
  void announce(const std::vector<Value>& features, bool wereTold);

  Inject<SystemKeeper> _systemKeeper{this};
  Inject<WaitingManager> _waitingManager{this};
  std::vector<Turn> _waiting, _regulars;
  FindEntry _findEntry;
};
