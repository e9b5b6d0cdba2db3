#pragma once

#include <set>
#include <stdexcept>
#include <string>
#include <string_view>

#include "tests/newcomer/Diary.h"
#include "tests/newcomer/Sight.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"
#include "tests/qel/gameplay/contests/rtpvp/RealTimePlay.h"

// A player on a new account, with stories, guides and popups as everybody has them. He may know what the game knows,
// but acts only with his finger and the back key. Controls are named by the patterns of Sight.h.
//
// After each touch he deals with whatever comes by itself (Reflexes.cpp), so a habit reads like the plain way through
// its screens.
class Newcomer : public RealTimePlay<CampaignTest> {
 public:
  // A guide has taken him by the hand; he is no longer where his habit left him.
  struct LedAway {};
  struct Stuck : std::runtime_error {
    using runtime_error::runtime_error;
  };

  // What he knows.
  using CampaignTest::stages;
  using GameTest::system;
  using PlayingTest::count;
  using PlayingTest::rid;
  using RealTimePlay::pickToTheEnd;
  int getLevel();
  bool isOpen(std::string_view feature);
  bool hasSeenGuide(std::string_view name) { return guides().isSaved(name); }
  // Since the account was made, from 1.
  int getDay() const { return _day; }

  // What he sees of the popup or screen on top.
  using RealTimePlay::findTopView;
  bool isOn(std::string_view view) const { return findTopView() == view; }
  bool hasPopup() const;
  std::vector<Node*> findAll(std::string_view pattern) const;
  Node* find(std::string_view pattern) const;
  // By its whole path, as in other tests: rows have their numbers there.
  Node* findAt(std::string_view path) const;
  // The first on which that sign shows.
  Node* findWith(std::string_view pattern, std::string_view sign) const;
  // Whether one shows that isn't grey.
  bool sees(std::string_view pattern) const { return findInviting(pattern) != nullptr; }
  bool seesMarked(std::string_view pattern) const;
  std::string read(std::string_view pattern) const;
  Mediator* getScreen() const;

  // Waits for the control, and closes popups that lie over it. Stuck when it doesn't come.
  void uncover(std::string_view pattern);
  void tap(std::string_view pattern);
  void tap(Node& control);
  void tapAt(Vec2 point);
  // Only if he sees it.
  bool tapIf(std::string_view pattern);
  // The same, and a question is answered with yes. True when the server has done something for it: the habit was
  // played.
  bool act(std::string_view pattern);
  bool act(Node& control);
  // Of several levels, the highest that isn't grey.
  bool actOnLast(std::string_view pattern);
  // Again while something comes of it.
  int actOnAll(std::string_view pattern, int most = 30);
  // The boxes of a track that glow.
  void openBoxes();
  void hold(std::string_view pattern, double seconds);
  void write(std::string_view field, std::string_view words);
  void drag(std::string_view from, Vec2 to);
  // Drags the list along until it shows that.
  bool scrollTo(std::string_view list, std::string_view pattern);

  // Closes one popup or screen.
  void leave();
  void closePopups();
  void goBackTo(std::string_view view);
  void goHome() { goBackTo("homeView"); }
  void wait(double seconds);
  // Stuck when it doesn't happen.
  void waitUntil(const Callback<bool()>& condition, double seconds = 30);
  void waitFor(std::string_view view, double seconds = 30);
  // A refusal that only the server can know of. Any other fails the test.
  void mayBeTold(int resultCode) { _fairRefusals.insert(resultCode); }
  // For what counts as playing without `act`.
  void noteDeed() { ++_deeds; }
  // For a point of the campaign.
  void noteFight(const std::string& pointId, bool hasWon);
  // Not against a point that has beaten him, as long as he is hardly stronger than then.
  bool dares(const std::string& pointId);
  // Until the habit ends he reads that notice himself.
  void wantToRead(std::string_view notice) { _wantedNotice = notice; }
  // Goes where the first of a defeat's ways to grow stronger leads; what he can do there is another habit. False where
  // he hasn't been defeated.
  bool takeAdvice();
  // Of a habit that earns in several places.
  void beginPart(std::string_view name) { _diary.beginPart(name); }

 protected:
  // That of every `PlayingTest`.
  static constexpr const char* kAccount = "Ann";

  // He starts the game anew at that time of the server's clock, and logs in.
  void comeBackAt(int64_t time);
  // Until nothing is left that he deals with without thinking.
  void settle();
  [[noreturn]] void giveUp(const std::string& why) const;
  void trace(const std::string& deed) const;

  Diary _diary;
  int _day = 1, _deeds = 0;
  // Where the last advice has led him.
  std::string _advisedView;

 private:
  Node* findTop() const;
  Node* findInviting(std::string_view pattern) const;
  bool isUnderPopup(std::string_view pattern) const;
  bool touch(Node& control);
  bool touchAny(Node& root, std::initializer_list<std::string_view> patterns);
  void passAMoment(double seconds);
  void logInByHand();
  void hearComplaints();
  // Requests so far, without the heartbeats.
  int countDone() const;

  // Reflexes.cpp
  bool react();
  bool expectsALight(double idleSeconds);
  void readOn();
  void fightOn(BattleMainMediator& battle);
  void tryAWayOut();

  int _refusals = 0, _waysTried = 0;
  std::set<int> _fairRefusals;
  std::string_view _wantedNotice;
  bool _wasLed = false;
  WeakRef<Node> _leaving;
};
