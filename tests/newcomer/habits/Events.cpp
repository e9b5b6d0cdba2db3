// What the newcomer does in the running events and in the arcade.
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"
#include "tests/qel/gameplay/events/miniGame/ArcadePlayer.h"

namespace {

// Taps all gifts that weren't taken. Some have been reached, and the others only show what they hold.
void takeCarnivalGifts(Newcomer& me) {
  std::vector<std::string> gifts;
  for (const Node* gift : me.findAll("reward.gift*"))
    if (!me.find(gift->getName() + ".received")) gifts.push_back(gift->getName());
  for (const std::string& gift : gifts) {
    me.act(gift + ".icon");
    me.goBackTo("CarnivalView");
  }
}

// Takes part in an event as far as it costs nothing.
void takePart(Newcomer& me) {
  if (Node* day = me.findWith("cards.day*", "ready")) me.act(*day);
  if (!me.isOn("ActivityView")) return;
  for (const char* button : {"btn_wish", "btn_open"}) me.act(button);
  if (me.find("costs.txt_*")) return;
  me.actOnAll("page.btn_take");
  // An event without a list, but with a button to go on, has a screen of its own.
  if (me.find("page.table") || !me.tapIf("page.btn_go")) return;
  me.wait(1);
  for (const char* button : {"btn_all", "btn_receive", "btn_hand_in", "btn_roll"}) me.act(button);
  if (me.isOn("CarnivalView")) takeCarnivalGifts(me);
  me.tapIf("tabs.daily");
  me.actOnAll("btn_take");
  me.tapIf("tabs.levels");
  me.actOnAll("student.btn_take");
}

// Looks at the events that have nothing for the newcomer now, and at what they sell. Each event has its turn once a
// week.
void lookAtOffers(Newcomer& me) {
  int turn = me.getDay();
  for (int group = 1; me.tapIf(StringFormat("groups.group{}", group)); ++group) {
    std::vector<std::string> events;
    for (Node* tab : me.findAll("tabs.*")) events.push_back(tab->getName());
    for (const std::string& event : events) {
      if (++turn % 7) continue;
      me.scrollTo("tabs", "tabs." + event);
      me.tap("tabs." + event);
      if (me.tapIf("page.btn_go")) me.wait(1);
      me.goBackTo("ActivityView");
      me.noteDeed();
    }
  }
}

// Races twice, each time on the last leg that is open. The other tickets are spent on sweeps of the hardest race that
// was won there.
void raceBoats(Newcomer& me) {
  me.tapIf("groups.group2");
  if (!me.scrollTo("tabs", "tabs.BoatRace")) return;
  me.tap("tabs.BoatRace");
  me.tap("page.btn_go");
  me.waitFor("stageActivityView");
  for (int legs = 0; legs < 2; ++legs) {
    me.tap("panel.btn_fight");
    habits::lineUpAndFight(me);
    me.waitFor("stageActivityView", 300);
  }
  for (const char* difficulty : {"panel.diff3", "panel.diff2", "panel.diff1"}) {
    if (!me.tapIf(difficulty) || !me.act("panel.btn_sweeps")) continue;
    me.goBackTo("stageActivityView");
    break;
  }
  me.tap("btn_stall");
  me.act("row.btn_take");
}

void catchRedPackets(Newcomer& me) {
  if (!me.act("btn_join")) return;
  for (int seconds = 0; seconds < 30; ++seconds) {
    me.wait(0.8);
    if (const Node* sky = me.find("sky"); sky && !sky->getChildren().empty())
      me.tapAt(Sight::middleOf(*sky->getChildren().back()));
  }
}

void goThroughEvents(Newcomer& me) {
  for (int group = 1; me.tapIf(StringFormat("groups.group{}", group)); ++group) {
    std::vector<std::string> events;
    for (Node* tab : me.findAll("tabs.*")) events.push_back(tab->getName());
    for (const std::string& event : events) {
      if (!me.seesMarked("tabs." + event)) continue;
      me.beginPart(event);
      me.tap("tabs." + event);
      takePart(me);
      me.goBackTo("ActivityView");
    }
  }
}

// Plays for a few seconds, and then lets the game come to its end. Only "jump" is played to the end.
void playArcadeGame(Newcomer& me, const std::string& card) {
  if (!me.tapIf("cards." + card)) return;
  // The first screen of some games opens with an animation.
  me.wait(2);
  if (!me.act("beginbtn") && !me.act("btn_go")) return;
  ArcadePlayer gamer;
  gamer.pillarsToJump = 3;
  ArcadePlayer::press({600, 300});
  for (int frame = 0; frame < 200 * 30 && !me.hasPopup(); ++frame) {
    if (frame < 8 * 30 || card == "jump") gamer.play(me.getScreen());
    Stage::step(1.0 / 30);
  }
  me.wait(2);
  me.tapIf("leave_btn") || me.tapIf("leavebtn");
}

void playArcade(Newcomer& me) {
  static constexpr const char* kGames[] = {"deepSea", "plane", "bubbles"};
  playArcadeGame(me, kGames[me.getDay() % std::ssize(kGames)]);
}

void playForClub(Newcomer& me) { playArcadeGame(me, me.getDay() % 2 ? "jump" : "clubPlane"); }

}  // namespace

Habits habits::ofEvents() {
  return {
      {"events", goThroughEvents},
      {"events", lookAtOffers, "offers"},
      {"events", raceBoats, "boatRace"},
      {"rain", catchRedPackets},
      {"arcade", playArcade},
      {"club.arcade", playForClub},
  };
}
