// How a club is run: its members, their positions, its name, texts and mail.

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/ClubAnswers.h"
#include "server/features/clubs/club/ClubWords.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/door/ClubDoor.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Count.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

namespace {

int64_t clubConstant(std::string_view name) { return DataReader::getConfigValue(name).asInt(); }

Value getOwnClub(Call& call) {
  if (!Clubs::of(call.player)) return ClubAnswers::describeHistory(call.player);
  return ClubAnswers::describe(*Clubs::require(call.player), call.player);
}

Value getOwnClubBriefly(Call& call) {
  if (!Clubs::of(call.player)) return ClubAnswers::describeHistory(call.player);
  return ClubAnswers::describeBriefly(*Clubs::require(call.player), call.player.getId());
}

Value listMembers(Call& call) {
  const Ref<Record> club = Clubs::require(call.player);
  Value members = Value::list();
  for (const std::string& rid : Clubs::getMembers(*club)) members.add(ClubAnswers::describeMember(*club, rid));
  return Value::map({{"members", members}, {"log", (*club)["log"]}});
}

// Tells the other members of the change, and returns the changed club for the caller.
Value tellChange(Call& call, Record& club, int pushId = ClubPush::kChanged) {
  ClubAnswers::tellOthers(club, call.player.getId(), pushId);
  return ClubAnswers::describeBriefly(club, call.player.getId());
}

Value leaveClub(Call& call) {
  const Ref<Record> club = Clubs::require(call.player);
  const bool isPresident = Clubs::getPresident(*club) == call.player.getId();
  call.require(!isPresident || (*club)["members"].size() == 1, GS_CLUB_HAND_OVER_FIRST);
  Clubs::noteHappening(*club, "Left", call.player.getId());
  Clubs::release(*club, call.player);
  call.player.set("playerClub.lastQuitTime", call.server.now());
  ClubAnswers::tellOthers(*club, {}, ClubPush::kRedPoint);
  return {};
}

// Returns the member whom the call names by `rid`. Refuses the call unless the caller may manage that member.
std::string readManagedMember(Call& call, const Record& club) {
  const std::string rid = call.text("rid");
  const ClubPosition position = Clubs::getPosition(club, rid);
  call.require(position != ClubPosition::kNone, GS_CLUB_NO_SUCH_MEMBER);
  call.require(ClubRules::mayManage(Clubs::getPosition(club, call.player.getId()), position), GS_CLUB_NO_RIGHT);
  return rid;
}

Value removeMember(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kManage);
  const std::string rid = readManagedMember(call, *club);
  Count(*club, "ClubKick").use(1, GS_NONE_LEFT_TODAY);
  Clubs::noteHappening(*club, "Removed", rid);
  Clubs::release(*club, *call.server.findPlayer(rid));
  Mail::send(call.server, rid, {.configId = "ClubRemoved", .customData = Value::map({{"clubName", (*club)["name"]}})});
  call.server.pushState(rid, ClubPush::kRemoved);
  return tellChange(call, *club, ClubPush::kRedPoint);
}

bool hasSeatAt(const Record& club, ClubPosition position) {
  if (position == ClubPosition::kDeputyProprieter)
    return Clubs::countAt(club, position) < clubConstant("Club_Second_Number");
  return position != ClubPosition::kElite || Clubs::countAt(club, position) < clubConstant("Club_ElitNumber");
}

Value givePosition(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kManage);
  const std::string rid = readManagedMember(call, *club);
  const auto position = static_cast<ClubPosition>(call.integer("position", 1, 4));
  call.require(ClubRules::mayGive(Clubs::getPosition(*club, call.player.getId()), position), GS_CLUB_NO_RIGHT);
  call.require(position != Clubs::getPosition(*club, rid));
  call.require(hasSeatAt(*club, position), GS_CLUB_POSITION_FULL);
  Clubs::setPosition(*club, rid, position);
  ClubAnswers::tell(*club, rid, ClubPush::kPosition);
  if (position == ClubPosition::kProprieter)
    for (const ClubDoor::Application& waiting : ClubDoor::getApplicants(*club))
      TownClubs::answerApplication(*club, waiting.rid);
  return tellChange(call, *club, ClubPush::kRedPoint);
}

Value renameClub(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRepresent);
  const std::string name = ClubWords::readName(call);
  call.require((*club)["name"] != name, GS_CLUB_NAME_TAKEN);
  Clubs::rename(*club, name);
  const Value& price = DataReader::getConfigValue("Club_ChangeName_Price")[0];
  Payout::charge(call.player, Payout::one(price["id"], price["amount"].asInt()));
  Clubs::noteHappening(*club, "Renamed", call.player.getId(), name);
  return tellChange(call, *club);
}

// Sets the words that greet new members: a preset by its index, or the club's own text.
Value setWelcome(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRun);
  const int64_t index = call.integer("index", 1, ClubRules::kOwnWelcome);
  if (index == ClubRules::kOwnWelcome) {
    const std::string text = ClubWords::readText(call, "text", clubConstant("Club_WelcomeWords"));
    call.require(!text.empty());
    club->set("welcomeText", text);
  }
  club->set("welcomeIndex", index);
  return tellChange(call, *club, ClubPush::kRedPoint);
}

Value setAnnouncement(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRepresent);
  Conditions::requireUnlocked(call.player, "Club_Announce");
  club->set("manifesto", ClubWords::readText(call, "text", ClubRules::kAnnouncementLength));
  return tellChange(call, *club);
}

Value setSloganAndEmblem(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, call["icon"] ? ClubRight::kRepresent : ClubRight::kRun);
  if (call["icon"]) club->set("icon", ClubWords::readEmblem(call));
  club->set("slogan", ClubWords::readText(call, "slogan", clubConstant("Club_SloganWords")));
  return tellChange(call, *club);
}

// The title of the mail is the server's, so that nobody can pose as the game.
Value mailMembers(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRun);
  const std::string content = ClubWords::readText(call, "content", clubConstant("Club_Mail_Number"));
  call.require(!content.empty());
  Count(*club, "ClubMail").use(1, GS_NONE_LEFT_TODAY);
  Mail::send(call.server, Clubs::getMembers(*club),
             {.configId = "ClubMail", .content = content, .sender = call.player["nickname"].asText()});
  return tellChange(call, *club, ClubPush::kRedPoint);
}

// Writes a person's new combat into their club. That of townsfolk is read only when the clubs' board is first filled,
// and when they join a club.
void followCombat(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  if (const Ref<Record> club = Clubs::of(player)) Clubs::setCombat(*club, player.getId(), player["combat"].asInt());
}

bool hasClubLevel(const Record& player, const Value& wanted) {
  const Ref<Record> club = Clubs::of(player);
  return (club ? Clubs::getLevel(*club) : 0) >= wanted.asInt();
}

}  // namespace

extern const Operations kClubOperations = Operations()
                                              .on(42001, getOwnClub)
                                              .on(42002, getOwnClubBriefly)
                                              .on(42009, leaveClub)
                                              .on(42010, removeMember)
                                              .on(42011, listMembers)
                                              .on(42020, givePosition)
                                              .on(42021, renameClub)
                                              .on(42022, setWelcome)
                                              .on(42023, setAnnouncement)
                                              .on(42024, setSloganAndEmblem)
                                              .on(42025, mailMembers)
                                              .on(Board::kFill, Clubs::kBoardType, TownClubs::fillBoard)
                                              .on(Conditions::kKey, "CLUBLEVEL", hasClubLevel)
                                              .on(Players::kChanged, "combat", followCombat)
                                              .on(Shares::kVeteran, "club", Shares::kCompany, TownClubs::seatVeteran);
