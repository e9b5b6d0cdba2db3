// The part of ClubSystem for joining a club and running it.

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/service/ClubService.h"

void ClubSystem::requestClubInfo(Done callback, bool blockUI) { askForClub(ClubRequest::kInfo, {}, callback, blockUI); }

void ClubSystem::requestClubSimpleInfo(bool blockUI) { askForClub(ClubRequest::kSimpleInfo, {}, {}, blockUI); }

void ClubSystem::requestClubList(int64_t first, int64_t last, const std::string& name, Answered callback) {
  ask(ClubRequest::kList, Value::map({{"start", first}, {"end", last}, {"name", name}}), callback);
}

void ClubSystem::requestClubCard(const std::string& clubId, Callback<void(const ClubCard&)> callback) {
  // The card is a temporary that ends with the callback, so a callback that wants to keep it must
  // copy it.
  ask(ClubRequest::kCard, Value::map({{"clubId", clubId}}), [callback](const Value& row) { callback(ClubCard(row)); });
}

void ClubSystem::requestCreateClub(const std::string& name, const std::string& icon) {
  ask(ClubRequest::kFound, Value::map({{"name", name}, {"icon", icon}}),
      [this](const Value& club) { enterClub(club, EVT_CLUB_CREATECLUB_SUCC); });
}

void ClubSystem::requestApplyClub(const std::string& clubId, Done onApplied) {
  // For any open club, the key is left out of the request rather than sent as "".
  const Value params = clubId.empty() ? Value::map() : Value::map({{"clubId", clubId}});
  ask(ClubRequest::kApply, params, [this, onApplied](const Value& club) {
    // A `clubId` in the answer means that the player is in the club already, so `onApplied` is
    // skipped. Without one, the application still waits for the club.
    if (club.has("clubId")) return enterClub(club, EVT_CLUB_CREATE_FREE);
    onApplied();
  });
}

void ClubSystem::requestCancelApply(const std::string& clubId, Done callback) {
  ask(ClubRequest::kWithdraw, Value::map({{"clubId", clubId}}), [callback](const Value&) { callback(); });
}

void ClubSystem::requestAnswerInvitation(const std::string& clubId, bool agrees) {
  // Both answers hold club data. After a refusal the player enters no club, so the data are just
  // taken, without `EVT_CLUB_APPLYSCUESS_SUCC`.
  ask(ClubRequest::kAnswerInvitation, Value::map({{"clubId", clubId}, {"agree", agrees}}),
      [this, agrees](const Value& club) { agrees ? enterClub(club, EVT_CLUB_APPLYSCUESS_SUCC) : takeClub(club); });
}

void ClubSystem::requestQuitClub() {
  ask(ClubRequest::kQuit, {}, [this](const Value&) {
    // The club must be forgotten before the event, or listeners would still find the old one.
    forgetClub();
    dispatch(Event(EVT_CLUB_QUIT_SUCC));
  });
}

// ---- Members

void ClubSystem::requestMembers(Done callback) {
  ask(ClubRequest::kMembers, {}, [this, callback](const Value& data) {
    _members.clear();
    for (const Value& row : data["members"].items()) _members.push_back(readClubPlayer<ClubMemberRecord>(row));
    // Positions sort by their enum value, the lowest first. Negating the contribution puts the
    // larger one first: 300 comes before 120, as -300 is less than -120. The stable sort leaves
    // ties in the server's order.
    std::ranges::stable_sort(_members, {}, [](const Ref<ClubMemberRecord>& member) {
      return std::pair(member->getPosition(), -member->getContribution());
    });
    _happenings = data["log"];
    dispatch(Event(EVT_CLUB_MEMBERS_CHANGED));
    callback();
  });
}

void ClubSystem::changePlayerPos(const std::string& rid, ClubPosition position, Done callback) {
  // The answer brings the club's data but doesn't fill `_members`, so the list is requested again.
  // `callback` runs after the second answer, when both are up to date.
  askForClub(ClubRequest::kPosition, Value::map({{"rid", rid}, {"position", position}}),
             [this, callback] { requestMembers(callback); });
}

void ClubSystem::requestKickMember(const std::string& rid, Done callback) {
  askForClub(ClubRequest::kKick, Value::map({{"rid", rid}}), [this, callback] { requestMembers(callback); });
}

// ---- Recruiting

void ClubSystem::requestAuditList(int first, int last, bool blockUI, Done callback) {
  const auto onPage = [=, this](const Value& page) {
    _auditList.addPage(first, page);
    // Page 1 replaces the list, so whoever shows it must start over. Later pages are added at the
    // end and are announced by `callback` alone.
    if (first == 1) dispatch(Event(EVT_CLUBAUDIT_REFRESH_SUCC));
    callback();
  };
  ask(ClubRequest::kApplicants, Value::map({{"start", first}, {"end", last}}), onPage, blockUI);
}

void ClubSystem::agreeEnterClubApply(const std::string& rid, Done callback) {
  askForClub(ClubRequest::kAccept, Value::map({{"rid", rid}}), [=, this] { dropApplicant(rid, callback); });
}

void ClubSystem::refuseEnterClubApply(const std::string& rid, Done callback) {
  // "All" works here as well: `remove` empties the list and sets the total to 0, so
  // `dropApplicant` sees 0 of 0 and requests no page.
  askForClub(ClubRequest::kRefuse, Value::map({{"rid", rid}}), [=, this] { dropApplicant(rid, callback); });
}

// Removes an applicant from the list. If few are left, the player couldn't pull at the list to see more, so the next
// page is requested.
void ClubSystem::dropApplicant(const std::string& rid, Done callback) {
  constexpr int kFewRows = 6;
  _auditList.remove(rid);
  const int count = _auditList.getRecordCount();
  // Also stops if the list is short but complete, as with 4 rows of 4, since there is nothing more
  // to request.
  if (count >= kFewRows || count >= _auditList.getMaxCount()) return callback();
  // With 5 rows left of 30, this requests 6 to 25. The places are counted after the removal, which
  // moved the later applicants up, and `addPage` skips rows that are already listed.
  requestAuditList(count + 1, count + _auditList.getRequestRankCountPerTime(), true, callback);
}

void ClubSystem::getClubThresholdMax(Callback<void(int, int64_t)> callback) {
  ask(ClubRequest::kThresholdMax, {},
      [callback](const Value& most) { callback(most["level"].asInt32(), most["combat"].asInt()); });
}

void ClubSystem::requestSetAudit(ClubAuditType type, int64_t level, int64_t combat, Done callback) {
  const Value threshold = Value::map({{"type", type}, {"level", level}, {"combat", combat}});
  askForClub(ClubRequest::kSetThreshold, Value::map({{"threshold", threshold}}), [this, callback] {
    // The new rule has been taken by now, so listeners can read it from `getAuditCondition`.
    dispatch(Event(EVT_CLUB_SETCLUBAUDIT_SUCC));
    callback();
  });
}

void ClubSystem::sendRecruitMsg(Done callback) { askForClub(ClubRequest::kRecruit, {}, callback); }

void ClubSystem::requestInviteList(Done callback) {
  ask(ClubRequest::kCandidates, {}, [this, callback](const Value& batch) {
    _inviteList.synchronize(batch);
    callback();
  });
}

void ClubSystem::requestInviteAll(const std::vector<std::string>& rids, Done callback) {
  Value list = Value::list();
  for (const std::string& rid : rids) list.add(rid);
  // The lambda holds its own copy of `rids`. It needs one because the answer comes later, and
  // `requestInviteOne` passes a temporary list.
  ask(ClubRequest::kInvite, Value::map({{"rids", list}}), [=, this](const Value&) {
    for (const std::string& rid : rids) _inviteList.remove(rid);
    callback();
  });
}

// ---- Texts

void ClubSystem::changeClubName(const std::string& name, Done callback) {
  askForClub(ClubRequest::kRename, Value::map({{"name", name}}), callback);
}

void ClubSystem::setWelcomeMsg(const std::string& text, int index, bool isSelfEdit, Done callback) {
  Value params = Value::map({{"index", index}});
  if (isSelfEdit) params.set("text", text);
  askForClub(ClubRequest::kWelcome, params, callback);
}

void ClubSystem::requestModifiAnnouncement(const std::string& text, Done callback) {
  askForClub(ClubRequest::kAnnouncement, Value::map({{"text", text}}), [this, callback] {
    // Taking the answer can set this mark through `syncManifesto`, since the text differs from the
    // old one. Clearing it keeps the player's own edit from showing as news, and has to come
    // before the event.
    getClubInfoOj()->setManifestoM(false);
    callback();
    dispatch(Event(EvT_REFRESH_CLUB_ANNOUNCEMENT));
  });
}

void ClubSystem::requestSetSlogan(const std::string& slogan, const std::string& icon, Done callback) {
  Value params = Value::map({{"slogan", slogan}});
  if (!icon.empty()) params.set("icon", icon);
  askForClub(ClubRequest::kSloganAndEmblem, params, callback);
}

int ClubSystem::getMailLimitCount() const { return ConfigReader::getConfigValue("Club_Mail_Most").asInt32(); }

void ClubSystem::sendClubMail(const std::string& content, Done callback) {
  // The mail isn't counted here. `ClubBasisInfo::sync` reads the number sent today from
  // `sendMailCount`.
  askForClub(ClubRequest::kMail, Value::map({{"content", content}}), callback);
}
