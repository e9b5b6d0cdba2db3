#pragma once

#include <set>
#include <stdexcept>
#include <string>
#include <string_view>

#include "tests/newcomer/Diary.h"
#include "tests/newcomer/Sight.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"
#include "tests/qel/gameplay/contests/rtpvp/RealTimePlay.h"

// A player with a new account, who meets stories, guides and popups like everybody else. The newcomer may know what the
// game knows, but acts only by touches and keys. Controls are named by the patterns of Sight.h.
//
// After each touch, the newcomer deals with whatever appears by itself (Reflexes.cpp). So a habit reads like the plain
// way through its screens.
class Newcomer : public RealTimePlay<CampaignTest> {
 public:
  // Thrown after the newcomer has followed a guide, which may have led to another screen than the habit left them on.
  struct LedAway {};
  // Thrown when the newcomer can't go on.
  struct Stuck : std::runtime_error {
    using runtime_error::runtime_error;
  };

  // What the newcomer knows.
  using CampaignTest::stages;
  using GameTest::system;
  using PlayingTest::count;
  using PlayingTest::rid;
  using RealTimePlay::pickToTheEnd;
  int getLevel();
  bool isOpen(std::string_view feature);
  bool hasSeenGuide(std::string_view name) { return guides().isSaved(name); }
  // Returns the day since the account was made, counted from 1.
  int getDay() const { return _day; }

  // What the newcomer sees of the popup or screen on top. All of these pass over what is hidden.
  using RealTimePlay::findTopView;
  bool isOn(std::string_view view) const { return findTopView() == view; }
  bool hasPopup() const;
  std::vector<Node*> findAll(std::string_view pattern) const;
  Node* find(std::string_view pattern) const;
  // Returns the node at this path, or null if there is none. As in other tests, a path names the rows of a list by
  // numbers.
  Node* findAt(std::string_view path) const;
  // Returns the first control that fits the pattern and shows a node called `sign`, or null.
  Node* findWith(std::string_view pattern, std::string_view sign) const;
  // True if a control that fits the pattern is shown and isn't gray.
  bool sees(std::string_view pattern) const { return findInviting(pattern) != nullptr; }
  bool seesMarked(std::string_view pattern) const;
  std::string read(std::string_view pattern) const;
  // Returns the mediator of the screen, also while a popup lies over it. Null while one scene replaces another.
  Mediator* getScreen() const;

  // Waits for the control, and closes popups that lie over it. Throws `Stuck` if the control doesn't appear.
  void uncover(std::string_view pattern);
  void tap(std::string_view pattern);
  void tap(Node& control);
  void tapAt(Vec2 point);
  // Taps the control if it is shown and isn't gray. Returns false otherwise.
  bool tapIf(std::string_view pattern);
  // Like `tapIf`, but also answers a question with yes, and closes a screen that asks for money. Returns true if the
  // game has sent a request and nothing was refused. Then the habit counts as played.
  bool act(std::string_view pattern);
  bool act(Node& control);
  // Like `act`, but with the last control that fits the pattern and isn't gray, such as the highest of several levels.
  bool actOnLast(std::string_view pattern);
  // Calls `act` until it returns false, at most `most` times. Returns how often it returned true.
  int actOnAll(std::string_view pattern, int most = 30);
  // Opens the boxes that glow, such as those along a progress bar.
  void openBoxes();
  void hold(std::string_view pattern, double seconds);
  void write(std::string_view field, std::string_view words);
  void drag(std::string_view from, Vec2 to);
  // Drags the list to and fro until it shows the control. Returns false if it never does.
  bool scrollTo(std::string_view list, std::string_view pattern);

  // Closes one popup or screen.
  void leave();
  void closePopups();
  void goBackTo(std::string_view view);
  void goHome() { goBackTo("homeView"); }
  void wait(double seconds);
  // Throws `Stuck` if the condition doesn't hold in time.
  void waitUntil(const Callback<bool()>& condition, double seconds = 30);
  void waitFor(std::string_view view, double seconds = 30);
  // Allows refusals with this code until the end of the test, for something that only the server can know. Any other
  // refusal fails the test.
  void mayBeTold(int resultCode) { _fairRefusals.insert(resultCode); }
  // Counts the habit as played. For habits that send no request.
  void noteDeed() { ++_deeds; }
  // Notes the result of a fight at a point of the campaign.
  void noteFight(const std::string& pointId, bool hasWon);
  // True unless the newcomer has lost at this point and is hardly stronger now.
  bool dares(const std::string& pointId);
  // Until the habit ends, this notice stays open for the habit to read. The newcomer closes other notices at once.
  void wantToRead(std::string_view notice) { _wantedNotice = notice; }
  // After a defeat, goes where the first advice leads. What to do there is another habit. Returns false if no defeat is
  // on show.
  bool takeAdvice();
  // Call it in a habit that earns in several places. The diary then lists the income of each part.
  void beginPart(std::string_view name) { _diary.beginPart(name); }

 protected:
  // The account of the player in every `PlayingTest` that doesn't ask for the veteran.
  static constexpr const char* kAccount = "Ann";

  // Moves the server's clock to this time, starts the game anew and logs in.
  void comeBackAt(int64_t time);
  // Waits until nothing is left that the newcomer deals with without thinking.
  void settle();
  [[noreturn]] void giveUp(const std::string& why) const;
  void trace(const std::string& deed) const;

  Diary _diary;
  int _day = 1, _deeds = 0;
  // The view to which the last advice has led; "" if there was none.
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
  // Returns how many requests the server has received, heartbeats and the like aside.
  int countDone() const;

  // The functions from here on are in Reflexes.cpp.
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
