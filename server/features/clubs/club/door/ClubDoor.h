#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"

// Applications to clubs, and invitations by clubs. Both last "Club_Apply_Days" days, and end when the player joins any
// club.
namespace ClubDoor {

struct Application {
  std::string rid;
  int64_t time;
};
// Returns the open applications, the latest first.
std::vector<Application> getApplicants(const Record& club);
bool hasApplied(const Record& club, const std::string& rid);
// Refuses the call if the player or the club has too many open applications.
void apply(Record& club, const std::string& rid, int64_t time);
void withdraw(Record& club, const std::string& rid);

std::vector<Ref<Record>> getInvitingClubs(GameServer& server, const std::string& rid);
bool isInvited(const Record& club, const std::string& rid);
void invite(const Record& club, const std::string& rid);
void dropInvitation(const Record& club, const std::string& rid);

// Drops the player's applications and invitations. Returns the clubs to which the player had applied.
std::vector<Ref<Record>> dropAllOf(GameServer& server, const std::string& rid);

// Returns players who are in no club and could be invited: people who are online or were seen lately, and townsfolk.
std::vector<std::string> getPlayersWithoutClub(GameServer& server);
// Remembers a person who may join a club and is in none, so that clubs can invite them. If no club has invited them
// yet, one of the townsfolk's clubs soon does.
void rememberSeeker(Record& player);

}  // namespace ClubDoor
