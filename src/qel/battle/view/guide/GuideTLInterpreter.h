#pragma once

#include <map>

#include "qel/battle/core/guide/GuideRecords.h"
#include "qel/battle/view/guide/BattleGuideWidget.h"
#include "qel/battle/view/records/TLInterpreter.h"

class BattleGroundLayer;
class BattleMainMediator;
class BattleOpLayer;
class BattleRole;

// Shows what a guide program tells: highlights that wait for the player, words, stories, and a lesson's operations. A
// display that pauses the battle takes back only its own pause, and all displays are closed when the fight ends.
class GuideTLInterpreter : public TLInterpreter {
 public:
  explicit GuideTLInterpreter(BattleViewContext* context);

 protected:
  std::span<const Handler> getHandlers() const override;
  void onDispose() override;

 private:
  // For events without a struct for their data: the method gets the data as they are.
  template <auto method>
  static constexpr Handler onEvent(std::string_view event) {
    return {event,
            [](TLInterpreter& self, const Value& data) { (static_cast<GuideTLInterpreter&>(self).*method)(data); }};
  }

  // ---- highlights

  struct Target {
    Callback<Rect()> box;  // the target's place on the screen; null if there is nothing to point at
    Callback<void()> onDone;
    bool isSwipe = false;
    // The fighter who is the target and comes to the front; null for other targets.
    WeakRef<BattleRole> role;
  };
  Target findTarget(const StartGuideRecord& record);
  Target findCard(const StartGuideRecord& record);
  Target findUnique(const StartGuideRecord& record);
  Target findHero(const StartGuideRecord& record, GuidePoint offset, bool isTapped);
  Target findAutoButton();
  // Returns the id of the player's first fighter who is this hero, or "" if there is none.
  std::string findRoleOf(const std::string& hero) const;
  void startGuide(const StartGuideRecord& record);
  void guideCombo(const GuideComboRecord& record);
  void showMode(const ShowModeRecord& record);
  // Lets the energy costs on all cards glow. Returns a function that ends it.
  Callback<void()> glowOnEnergyCosts() const;
  void popSoundView(const Value&);

  // ---- films, stories, the end of the prologue

  void playVideo(const Value& data);
  void startStory(const Value& data);
  void enterLogin(const Value&);
  void leavePrologue();

  // ---- the battle

  void lockCard(const Value& data);
  void unlockCard(const Value& data);
  void useHeroCard(const Value& data);
  void hideHeroCards(const Value&);
  void setTimeScale(const Value& data);
  void pauseTime(const Value&);
  void resumeTime(const Value&);
  void resetTime(const Value& data);
  void changeEnvironment(const Value& data);
  void playMusic(const Value& data);
  void setTouchEnabled(const Value& isEnabled);
  void keepPrologue(const Value& data);
  void hideEnemyEnergyBar(const Value&);
  void zoomToDuel(const Value&);
  void resetCamera(const Value&);
  void vibrate(const Value& data);

  // ---- lessons

  void showOpSequence(const Value& data);
  void hideOpSequence(const Value&);
  void expectOperation(const Value& data);
  void completeOperation(const Value& data);
  void missOperation(const Value& data);
  void showGuideDetail(const Value&);

  // ---- displays

  // Shows a display and returns its number. With `isPausing`, the battle stands still until the display is closed.
  int open(const Ref<GuideOverlay>& overlay, bool isPausing);
  // Like `open`, for a display that darkens the screen to explain something. The pause button stays lit and can be
  // tapped.
  int openLesson(const Ref<GuideOverlay>& overlay, bool isPausing);
  // Returns false if the display was closed before.
  bool close(int display);
  void closeAfter(int display, double ms);
  void closeAll();
  void showAnnouncements();
  std::string pauseBattle();

  BattleMainMediator* _screen;
  BattleGroundLayer* _ground;
  BattleOpLayer* _opLayer;
  struct Display {
    Ref<GuideOverlay> overlay;
    std::string pause;
    Callback<void()> onClosed = {};
  };
  std::map<int, Display> _displays;
  Ref<BattleGuideWidget::Swipe> _swipe = make<BattleGuideWidget::Swipe>();
  int _lastDisplay = 0, _lastPause = 0;
};
