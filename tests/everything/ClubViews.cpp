/*
 * Prepares sample data for the views of a club's card, members, donations and practice. Most
 * samples are fixed values. Those about a member are made by functions, one because the join time
 * depends on the server's clock, the other because it picks somebody from the townsfolk.
 */
#include "foundation/Json.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/clubs/club/model/ClubMemberRecord.h"
#include "server/world/Townsfolk.h"
#include "tests/everything/ViewSamples.h"

namespace {

// Reads a raw row into a record through `readClubPlayer`, then sets the fields that the row lacks.
// The second hero gives two of its numbers as text, so the reader meets both forms. The member
// joined 40 days ago.
Value makeSampleMember(QelGame&) {
  Value row =
      parseJson(R"({"rid":"town_9","nickname":"AutumnSparrow","headImg":"H002","level":48,"vip":2,"combat":84200,
      "position":3,"contribution":1260,"lastWeekCon":240,"slogan":"Patience wins the long fights.",
      "heroes":[["H001",48,3,30],["H002","47","3",30],["H003",45,2,21],["H005",45,2,20],["H006",40,1,20],["H007",31,1,10]]})");
  const auto member =
      readClubPlayer<ClubMemberRecord>(row.set("joinTime", GameServerAgent::remoteTimestamp() - 40 * 86400));
  member->unionName = "Iron Teahouse";
  member->hasReport = member->blacklist = true;
  return member;
}

// Names a member of the veteran's club.
Value makeSampleFellow(QelGame&) {
  const auto all = Townsfolk::getAll();
  // Searching from the back finds the last of the townsfolk in this club. There must be at least
  // one, since the result is used at once. `all` keeps the list alive while `fellow` points into
  // it.
  const auto fellow = std::ranges::find(all.rbegin(), all.rend(), "townClub_4", &Townsfolk::Townsman::clubId);
  return Value::map({{"rid", fellow->rid}});
}

const ViewSample kClubCard("ClubInfoTipView", Value::map({{"clubId", "townClub_2"}}));
const ViewSample kClubRule("ClubAuditLimitTipView", Value::map({{"level", 100}, {"combat", 250000}, {"auditType", 2}}));
const ViewSample kClubMember("ClubMemberInfoTipView", makeSampleMember);
const ViewSample kClubPosition("ClubPositionManageTipView", makeSampleMember);
const ViewSample kClubWarning("ClubWaringTipView", parseJson(R"({"richTextStr":"Remove him from the club?",
    "yellowBtnData":{"titleStr":"OK"},"blueBtnData":{"titleStr":"Cancel"}})"));
const ViewSample kClubDonation("ClubDonationView", Value::map({{"techId", "Club_Train"}, {"pointId", "Club_Train_1"}}));
const ViewSample kClubTrainee("ClubPracticeSelectView", Value::map({{"spotId", "4"}}));
const ViewSample kClubSpot("ClubPracticeSureOpenSlotView", Value::map({{"costAmount", 200}}));
const ViewSample kClubFellow("ClubPracticeOtherSpeedView", makeSampleFellow);

}  // namespace
