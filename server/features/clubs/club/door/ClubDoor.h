#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"

// Applications and invitations. Both last "Club_Apply_Days", and end when he joins anywhere.
namespace ClubDoor {

struct Application {
  std::string rid;
  int64_t time;
};
// The latest first.
std::vector<Application> getApplicants(const Record& club);
bool hasApplied(const Record& club, const std::string& rid);
// Refuses the call when he or the club has too many.
void apply(Record& club, const std::string& rid, int64_t time);
void withdraw(Record& club, const std::string& rid);

std::vector<Ref<Record>> getInvitingClubs(GameServer& server, const std::string& rid);
bool isInvited(const Record& club, const std::string& rid);
void invite(const Record& club, const std::string& rid);
void dropInvitation(const Record& club, const std::string& rid);

// Gives the clubs that had his application.
std::vector<Ref<Record>> dropAllOf(GameServer& server, const std::string& rid);

// Who could be invited, as far as the server has them in mind: those online, those seen last, the townsfolk.
std::vector<std::string> getPlayersWithoutClub(GameServer& server);
// A person who may join a club and is in none. One of the townsfolk's invites him.
void rememberSeeker(Record& player);

}  // namespace ClubDoor
