#pragma once

#include "qel/base/text/Strings.h"
#include "tests/qel/gameplay/clubs/clubModes/ClubModesWorld.h"
#include "tests/qel/gameplay/lobby/guide/GuideTest.h"

// Has the veteran, who comes to the club's modes through its yard.
class ClubModesRoad : public GuideTest {
 protected:
  ClubModesRoad() : GuideTest(kVeteran) {}

  void enter(const std::string& house) {
    tapAndWait("entries.club_btn");
    tapAndWait("houses." + house);
    step(1.5);
  }
  void goBack() {
    pressBack();
    waitForServer();
  }
  void await(std::string_view view) {
    ASSERT_TRUE(playUntil([&] { return topView() == view; })) << view << "\n" << screen();
    waitForServer();
  }
  Record& club() { return *Clubs::of(player()); }
  void shiftTo(int64_t time) {
    server->shiftClock(time - server->now());
    logInAgain();
  }
  // Begins this guide anew, and taps the first `lights` places that it lights.
  void followGuide(const std::string& guide, int lights) {
    server->perform([&] { player().erase({"customData", "guide#" + guide}); });
    logInAgain();
    allowGuides();
    for (int light = 1; light <= lights; ++light) {
      ASSERT_TRUE(playUntil([this] { return findLight() != nullptr; })) << "light " << light << "\n" << screen();
      step(0.8);
      tapLight();
      waitForServer();
      step(0.1);
    }
  }
};
