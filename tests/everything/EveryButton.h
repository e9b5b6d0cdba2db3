#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "tests/support/PlayingTest.h"

// The veteran before any screen, with a finger for each thing on it.
class EveryButtonTest : public PlayingTest {
 protected:
  EveryButtonTest() : PlayingTest(kVeteran) {}

  // The screen and the popup that are on top.
  struct Place {
    Ref<Node> screen, popup;
    bool operator==(const Place&) const = default;
    Node& top() const { return popup ? *popup : *screen; }
  };
  Place findPlace() const;

  // From the home screen; false when something else is on top.
  bool comeTo(std::string_view view);
  void settle();

  static Vec2 middleOfButton(const Node& button) { return button.getWorldBox().middle(); }
  static bool canBeTapped(const Node& node);
  // All that would take a tap in its middle.
  std::vector<Ref<Node>> findButtons() const;
  // Of what a list repeats, one is enough.
  static std::string kindOf(const Node& node);

  // One of each kind on that screen.
  void tapEverything(std::string_view view);
  // What came of a tap that left the game in the main scene; the buttons are those of before.
  virtual void onTapped(const Place& /*from*/, const std::vector<Ref<Node>>& /*buttons*/) {}

 private:
  bool tapNext(std::set<std::string>& known);
};
