#pragma once

#include <algorithm>

#include "foundation/Json.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/world/Calendar.h"
#include "tests/support/Refusals.h"
#include "tests/support/WorldTest.h"

inline int64_t countMailsOf(const Record& player, std::string_view configId) {
  const Value mails = Mail::list(player);
  return std::ranges::count_if(mails.entries(),
                               [&](const auto& mail) { return mail.value["mailConfigId"] == configId; });
}

// Ann and Bob, each with three heroes. They have just joined their first club.
class ClubModesWorld : public WorldTest {
 protected:
  ClubModesWorld() {
    attempt([this] {
      for (Record* one : {&ann, &bob}) {
        for (const char* hero : {"H001", "H002", "H003"})
          if (!Heroes::owns(*one, hero)) Heroes::give(*one, hero);
        Clubs::admit(club(), *one);
      }
    });
  }
  Record& club(const std::string& id = "townClub_6") { return *Clubs::find(*server, id); }
  GameServer::Answer ask(Record& who, int operation, const Value& params = {}) {
    return server->ask(who.getId(), operation, params);
  }
  void moveTo(Record& who, const std::string& clubId) {
    attempt([&] {
      Clubs::release(*Clubs::of(who), who);
      if (!clubId.empty()) Clubs::admit(club(clubId), who);
    });
  }
  void wait(int64_t seconds) {
    server->shiftClock(seconds);
    server->catchUp();
  }
  void waitForNextRun(std::string_view calendarId) {
    wait(Calendar::now(*server, calendarId).nextRunStart - server->now());
  }
  static int64_t count(const Record& who, std::string_view itemId) {
    return who["bag"]["items"][itemId]["count"].asInt();
  }

  Record& ann = person("Ann", {{"level", 20}});
  Record& bob = person("Bob", {{"level", 20}});
};
