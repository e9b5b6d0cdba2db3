#pragma once

#include <map>

#include "qel/battle/core/guide/GuideRecords.h"
#include "qel/battle/view/guide/BattleGuideWidget.h"
#include "qel/battle/view/records/TLInterpreter.h"

class BattleGroundLayer;
class BattleMainMediator;
class BattleOpLayer;
class BattleRole;

// Shows what a guide program tells: highlights that wait for the player, words, stories, a lesson's operations.
// Each display that pauses the battle takes back its own pause only, and none outlives the fight.
class GuideTLInterpreter : public TLInterpreter {
 public:
  explicit GuideTLInterpreter(BattleViewContext* context);

 protected:
  std::span<const Handler> getHandlers() const override;
  void onDispose() override;

 private:
  // For events with less than a record: gets their data as they are.
  template <auto method>
  static constexpr Handler onEvent(std::string_view event) {
    return {event,
            [](TLInterpreter& self, const Value& data) { (static_cast<GuideTLInterpreter&>(self).*method)(data); }};
  }

  // Highlights.
  struct Target {
    Callback<Rect()> box;  // nothing to point at without one
    Callback<void()> onDone;
    bool isSwipe = false;
    // Others may stand before it.
    WeakRef<BattleRole> role;
  };
  Target findTarget(const StartGuideRecord& record);
  Target findCard(const StartGuideRecord& record);
  Target findUnique(const StartGuideRecord& record);
  Target findHero(const StartGuideRecord& record, GuidePoint offset, bool isTapped);
  Target findAutoButton();
  // The first of the player's fighters of that prototype; "" for none.
  std::string findRoleOf(const std::string& hero) const;
  void startGuide(const StartGuideRecord& record);
  void guideCombo(const GuideComboRecord& record);
  void showMode(const ShowModeRecord& record);
  // Gives what takes it back.
  Callback<void()> glowOnEnergyCosts() const;
  void popSoundView(const Value&);

  // Films, stories, the end of the prologue.
  void playVideo(const Value& data);
  void startStory(const Value& data);
  void enterLogin(const Value&);
  void leavePrologue();

  // The battle.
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

  // Lessons.
  void showOpSequence(const Value& data);
  void hideOpSequence(const Value&);
  void expectOperation(const Value& data);
  void completeOperation(const Value& data);
  void missOperation(const Value& data);
  void showGuideDetail(const Value&);

  // What is on show. With a pause the battle stands still until it is closed. Gives the display's number.
  int open(const Ref<GuideOverlay>& overlay, bool isPausing);
  // The same for what darkens the screen to explain something: who wants to pause still can, so that button is lit.
  int openLesson(const Ref<GuideOverlay>& overlay, bool isPausing);
  // False when it is closed already.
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
