#pragma once

#include <optional>
#include <vector>

#include "qel/gameplay/clubs/club/model/ClubPlayerRecord.h"
#include "qel/rules/club/ClubRules.h"
#include "qel/rules/heroes/ShownHero.h"

class ClubMemberRecord : public ClubPlayerRecord {
 public:
  void synchronize(const Value& row) override {
    ClubPlayerRecord::synchronize(row);
    _slogan = row["slogan"].asText();
    _position = static_cast<ClubPosition>(row["position"].asInt32());
    _contribution = row["contribution"].asInt();
    _weekCon = row["weekCon"].asInt();
    _lastWeekCon = row["lastWeekCon"].asInt();
    _joinTime = row["joinTime"].asInt();
    _heroes.clear();
    for (const Value& hero : row["heroes"].items()) _heroes.push_back(ShownHero::fromRow(hero));
  }

  const std::vector<ShownHero>& getHeroes() const { return _heroes; }
  const std::string& getSlogan() const { return _slogan; }
  ClubPosition getPosition() const { return _position; }
  int64_t getContribution() const { return _contribution; }
  int64_t getWeekCon() const { return _weekCon; }
  int64_t getLastWeekCon() const { return _lastWeekCon; }
  int64_t getJoinTime() const { return _joinTime; }

  // Set before the member's card is opened: the name of the club to show, and whether the card may offer the buttons
  // for reporting and blocking.
  std::optional<std::string> unionName;
  bool hasReport = false, blacklist = false;

 private:
  std::vector<ShownHero> _heroes;
  std::string _slogan;
  ClubPosition _position = ClubPosition::kNone;
  int64_t _contribution = 0, _weekCon = 0, _lastWeekCon = 0, _joinTime = 0;
};
