#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "tests/support/PlayingTest.h"

// For tests that bring the veteran to any screen and tap everything on it.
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

  // Opens the view from the home screen. Returns false if something else is on top afterwards.
  bool comeTo(std::string_view view);
  void settle();

  static Vec2 middleOfButton(const Node& button) { return button.getWorldBox().middle(); }
  static bool canBeTapped(const Node& node);
  // Returns everything on the top view that takes a tap in its middle.
  std::vector<Ref<Node>> findButtons() const;
  // Returns the path of the node without its digits, so buttons that a list repeats are of one kind. Tests try one of
  // each.
  static std::string kindOf(const Node& node);

  // Opens the view and taps one button of each kind.
  void tapEverything(std::string_view view);
  // Called after a tap that has left the game in the main scene, with the place and the buttons from before the tap.
  virtual void onTapped(const Place& /*from*/, const std::vector<Ref<Node>>& /*buttons*/) {}

 private:
  bool tapNext(std::set<std::string>& known);
};
