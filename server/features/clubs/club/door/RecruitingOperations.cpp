// How a club finds new members.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/ClubAnswers.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/door/ClubDoor.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/features/social/friend/Friends.h"
#include "server/player/Conditions.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kApplicantsPerPage = 20;
constexpr size_t kCandidatesPerBatch = 10;

Value listApplicants(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRecruit);
  const int64_t first = call.integer("start", 1, INT32_MAX);
  const int64_t last = call.integer("end", first, first + kApplicantsPerPage - 1);
  const std::vector<ClubDoor::Application> all = ClubDoor::getApplicants(*club);
  Value list = Value::list();
  for (auto i = static_cast<size_t>(first - 1); i < std::min(all.size(), static_cast<size_t>(last)); ++i)
    list.add(ClubAnswers::describePlayer(call.server, all[i].rid).set("applyTime", all[i].time));
  const RecordPath lookedAt{"members", call.player.getId(), "lookedAt"};
  const int64_t before = club->get(lookedAt).asInt();
  if (first == 1) club->set(lookedAt, call.server.now());
  return Value::map({{"list", list}, {"total", all.size()}, {"lastQueryApplyTs", before}});
}

Value acceptApplicant(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRecruit);
  const std::string rid = call.text("rid");
  call.require(ClubDoor::hasApplied(*club, rid), GS_CLUB_NO_APPLICATION);
  const Ref<Record> applicant = call.server.findPlayer(rid);
  Clubs::admit(*club, *applicant);
  call.server.pushState(rid, ClubPush::kAccepted, Value::map({{"club", ClubAnswers::describe(*club, *applicant)}}));
  return ClubAnswers::describeBriefly(*club, call.player.getId());
}

Value refuseApplicant(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRecruit);
  const std::string rid = call.text("rid");
  call.require(rid == "All" || ClubDoor::hasApplied(*club, rid), GS_CLUB_NO_APPLICATION);
  const std::vector<ClubDoor::Application> applicants = ClubDoor::getApplicants(*club);
  for (const ClubDoor::Application& application : applicants)
    if (rid == "All" || application.rid == rid) ClubDoor::withdraw(*club, application.rid);
  if (!applicants.empty())
    ClubAnswers::tellOthers(*club, call.player.getId(), ClubPush::kRedPoint, Value::map({{"settled", rid}}));
  return ClubAnswers::describeBriefly(*club, call.player.getId());
}

// Returns the highest level and combat that a club may ask of new members: those of the server's best players.
Value findHighestLimits(GameServer& server) {
  const Value townsman = Players::describe(server, Townsfolk::getAll().back().rid);
  const std::optional<Board::Row> first = Board(server, RankType::kCombat).findAt(1);
  return Value::map(
      {{"level", townsman["level"]}, {"combat", std::max(townsman["combat"].asInt(), first ? first->score : 0)}});
}

Value getHighestLimits(Call& call) {
  Clubs::require(call.player, ClubRight::kRun);
  return findHighestLimits(call.server);
}

Value setAuditRule(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRun);
  const Parameters rule(call.map("threshold"));
  const Value highest = findHighestLimits(call.server);
  club->set("threshold", Value::map({{"type", rule.integer("type", 1, 3)},
                                     {"level", rule.integer("level", 0, highest["level"].asInt())},
                                     {"combat", rule.integer("combat", 0, highest["combat"].asInt())}}));
  ClubAnswers::tellOthers(*club, call.player.getId(), ClubPush::kRedPoint);
  return ClubAnswers::describeBriefly(*club, call.player.getId());
}

Value sendRecruitLine(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRecruit);
  const int64_t readyAt = (*club)["lastRecruitTime"].asInt() + DataReader::getConfigValue("Club_Invite_Cd").asInt();
  call.require(call.server.now() >= readyAt, GS_COOLING_DOWN);
  club->set("lastRecruitTime", call.server.now());
  const Value params =
      Value::map({{"clubId", club->getId()}, {"clubName", (*club)["name"]}, {"level", (*club)["level"]}});
  ChatRooms::post(call.server, {ChannelId::kWorld},
                  {.sender = call.player.getId(), .contentId = "Club_Recruit_Line", .params = params});
  TownClubs::answerRecruitLine(*club);
  ClubAnswers::tellOthers(*club, call.player.getId(), ClubPush::kRedPoint);
  return ClubAnswers::describeBriefly(*club, call.player.getId());
}

// Offers people who are online first, then townsfolk who are, then all others. Each group is shuffled.
Value listCandidates(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRecruit);
  std::vector<std::pair<double, std::string>> candidates;
  for (const std::string& rid : ClubDoor::getPlayersWithoutClub(call.server)) {
    if (ClubDoor::isInvited(*club, rid)) continue;
    const bool isAway = !ClubAnswers::describePlayer(call.server, rid)["online"].isOn();
    candidates.emplace_back(!call.server.isOnline(rid) + isAway + Random::shared().random(), rid);
  }
  std::ranges::sort(candidates);
  Board board(call.server, RankType::kCombat);
  Value list = Value::list();
  for (const auto& [order, rid] : std::span(candidates).first(std::min(candidates.size(), kCandidatesPerBatch))) {
    const int64_t place = board.getPlace(rid);
    list.add(ClubAnswers::describePlayer(call.server, rid).set("rank", place > 0 ? place : -1));
  }
  return Value::map({{"list", list}, {"total", candidates.size()}});
}

// Players who have joined a club meanwhile are passed over. If all have, the call is refused.
Value invitePlayers(Call& call) {
  const Ref<Record> club = Clubs::require(call.player, ClubRight::kRecruit);
  const Value& rids = call.list("rids", kCandidatesPerBatch);
  call.require(!rids.empty());
  call.require(!Clubs::isFull(*club), GS_CLUB_FULL);
  int invited = 0;
  for (const Value& entry : rids.items()) {
    const std::string rid = entry.asText();
    const Ref<Record> player = call.server.findPlayer(rid);
    call.require(player && Conditions::isUnlocked(*player, "Club_System"), GS_NO_SUCH_PLAYER);
    if (!Players::getClubId(*player).empty()) continue;
    ++invited;
    if (ClubDoor::isInvited(*club, rid) || Friends::hasBlocked(*player, call.player.getId())) continue;
    ClubDoor::invite(*club, rid);
    TownClubs::answerInvitation(*club, rid);
    if (call.server.hears(rid))
      call.server.push(rid, ClubPush::kRedPoint, Value::map({{"club", ClubAnswers::describeHistory(*player)}}));
  }
  call.require(invited > 0, GS_CLUB_IN_ONE_ALREADY);
  return {};
}

void tellOfApplicants(Call& call, Value& extra) {
  const Ref<Record> club = Clubs::of(call.player);
  if (!club || !ClubRules::may(Clubs::getPosition(*club, call.player.getId()), ClubRight::kRecruit)) return;
  if (!ClubDoor::getApplicants(*club).empty()) extra.set("hasClubApply", true);
}

}  // namespace

extern const Operations kRecruitingOperations = Operations()
                                                    .on(42012, listApplicants)
                                                    .on(42013, acceptApplicant)
                                                    .on(42014, refuseApplicant)
                                                    .on(42015, getHighestLimits)
                                                    .on(42016, setAuditRule)
                                                    .on(42017, sendRecruitLine)
                                                    .on(42018, listCandidates)
                                                    .on(42019, invitePlayers)
                                                    .onLogin(tellOfApplicants);
