#pragma once

#include <optional>

#include "qel/gameplay/clubs/club/model/Club.h"
#include "qel/gameplay/clubs/club/model/ClubAuditRecordList.h"
#include "qel/gameplay/clubs/club/model/ClubInviteRecordList.h"
#include "qel/gameplay/clubs/club/model/ClubMemberRecord.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ClubService;
class DevelopSystem;
class SystemKeeper;
enum class ClubRequest;
namespace story {
class StoryDirector;
}

// The player's club, and all that the player can do in it. Requests aren't checked beforehand. Their callbacks run only
// on success, when the club's data is up to date. A new mode of the club needs the methods down to
// `requestClubSimpleInfo`, and a row in the table "ClubEntry".
class ClubSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  // Called with the data of the server's answer.
  using Answered = Callback<void(const Value& data)>;

  Club* getClub() const;
  ClubBasisInfo* getClubInfoOj() const { return &getClub()->getInfo(); }
  bool getHasJoinClub() const { return !getClubId().empty(); }
  const std::string& getClubId() const { return getClubInfoOj()->getClubId(); }
  const std::string& getName() const { return getClubInfoOj()->getName(); }
  // Returns 0 if the player has no club.
  int getLevel() const { return getClubInfoOj()->getLevel(); }
  // Request the club's data, also for a player without a club. The answer to the simple request lacks the club's rank,
  // its points and today's donations.
  void requestClubInfo(Done callback = {}, bool blockUI = true);
  void requestClubSimpleInfo(bool blockUI = false);

  static std::string getPositionNameStr(ClubPosition position);
  // Returns how long ago something was, such as "3 h ago".
  static std::string getTimeStr(int64_t seconds);

  // The requests of a player who looks for a club. The list arrives as {`lb`, `pr`, `total`}. With a name, it holds the
  // first 20 clubs whose names contain it, whatever `first` and `last` are.
  void requestClubList(int64_t first, int64_t last, const std::string& name, Answered callback);
  void requestClubCard(const std::string& clubId, Callback<void(const ClubCard&)> callback);
  // Returns false if the server would refuse the player, since the club is full, closed, or asks for a higher level or
  // combat.
  bool mayApply(const ClubCard& card) const;
  void requestCreateClub(const std::string& name, const std::string& icon);
  // Asks to join a club, or any open club if `clubId` is "". `onApplied` is called only if the club has yet to accept
  // the player.
  void requestApplyClub(const std::string& clubId, Done onApplied = {});
  void requestCancelApply(const std::string& clubId, Done callback);
  void requestAnswerInvitation(const std::string& clubId, bool agrees);
  void requestQuitClub();

  // The members, sorted by position and contribution, and the latest happenings in the club, {`kind`, `name`, `time`,
  // `value`} each, the oldest first.
  const std::vector<Ref<ClubMemberRecord>>& getMembers() const { return _members; }
  const Value& getHappenings() const { return _happenings; }
  // `EVT_CLUB_MEMBERS_CHANGED` is dispatched when the answer to one of these has arrived.
  void requestMembers(Done callback = {});
  void changePlayerPos(const std::string& rid, ClubPosition position, Done callback);
  void requestKickMember(const std::string& rid, Done callback);

  // The requests about new members. They need `ClubRight::kRecruit`, those about the rule for joining
  // `ClubRight::kRun`.
  const ClubAuditRecordList& getAuditRecordListOj() const { return _auditList; }
  void requestAuditList(int first, int last, bool blockUI, Done callback);
  void agreeEnterClubApply(const std::string& rid, Done callback);
  // `rid` may be "All", which refuses all applicants.
  void refuseEnterClubApply(const std::string& rid, Done callback);
  void getClubThresholdMax(Callback<void(int level, int64_t combat)> callback);
  void requestSetAudit(ClubAuditType type, int64_t level, int64_t combat, Done callback);
  void sendRecruitMsg(Done callback);
  const ClubInviteRecordList& getInviteRecordListOj() const { return _inviteList; }
  void requestInviteList(Done callback);
  void requestInviteOne(const std::string& rid, Done callback) { requestInviteAll({rid}, std::move(callback)); }
  void requestInviteAll(const std::vector<std::string>& rids, Done callback);

  // The texts of the club. A preset welcome is sent as its index only. The server adds the title of a mail.
  void changeClubName(const std::string& name, Done callback);
  void setWelcomeMsg(const std::string& text, int index, bool isSelfEdit, Done callback);
  void requestModifiAnnouncement(const std::string& text, Done callback = {});
  // If `icon` is "", the club keeps its emblem.
  void requestSetSlogan(const std::string& slogan, const std::string& icon, Done callback);
  int getMailLimitCount() const;
  void sendClubMail(const std::string& content, Done callback);
  // Set it to the name of the popup in which the player is writing, and to "" when the popup closes. Meanwhile
  // `EVT_CLUB_REFRESHCLUBINFO_SUCC` is held back, since it could close the popup.
  void setCurMediatorTag(std::string tag = {});

  // Donations. `times` is 1, or 0 for all that are left today. `EVT_CLUBDONATE_SUCC` follows.
  int getMaxDonateCount() const;
  std::optional<ClubTechPoint> getTechPoint(std::string_view techId, std::string_view pointId) const;
  bool isDonationPointUnlock(int memberLimit) const;
  void requestClubDonate(std::string_view techId, std::string_view pointId, const ClubDonationKind& kind, int times);
  void requestRecommendPoint(const std::string& pointId);

  // Training. The red points are 1: a spot is empty, 2: a trainee can't gain more, 3: the player has boosts left.
  // `setClubPraticeRedPointStatus` turns one off for the rest of the day.
  bool getClubPraticeRedPointStatus(int kind) const;
  void setClubPraticeRedPointStatus(int kind);
  int getGivesLeft() const;
  void requestOwnTrainSpots(Done callback = {});
  void requestOpenTrainSpot(const std::string& spotId, Done callback);
  // `data` is {`params`: spot id to hero id}.
  void requestChangeSelfClubTrainingTeam(const Value& data, Answered callback);
  void requestQueryClubTrainBoostInfo(Answered callback);
  void requestQueryPlayerTrainBoostInfo(const std::string& rid, Answered callback);
  void requestClubTrainBoostPlayer(const std::string& rid, const std::string& configId, Answered callback);
  void requestAutoClubTrainBoostOnce(Answered callback);
  void requestAutoClubTrainBoostAll(Answered callback);
  void requestSetClubTrainStarPlayer();

  // Tells the System whether "ClubView" is open. Only then do pushes rebuild or close it.
  void setListenPush(bool isListening) { _isViewOpen = isListening; }
  bool hasApplicants() const { return getClubInfoOj()->canAuditMember() && getClubInfoOj()->getHasNewApply(); }

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void startAfterLogin() override;
  void listenPush() override;

 protected:
  void userInject() override;

 private:
  void ask(ClubRequest request, const Value& params, Answered answered, bool blockUI = true);
  // Like `ask`, for requests whose answer holds the club's data, and for those whose answer holds the player's training
  // spots.
  void askForClub(ClubRequest request, const Value& params, Done callback, bool blockUI = true);
  void askForSpots(ClubRequest request, const Value& params, Answered callback, bool blockUI = true);
  void takeClub(const Value& club);
  void enterClub(const Value& club, EventType way);
  void forgetClub();
  void dropApplicant(const std::string& rid, Done callback);

  void onRedPointPushed(int, const Value& push);
  void onPositionPushed(int, const Value& push);
  void onChangePushed(int, const Value& push);
  void onAcceptedPushed(int, const Value& push);
  void onRemovedPushed(int, const Value& push);

  std::string getSeenKey(int kind) const;

  Inject<ClubService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<story::StoryDirector> _storyDirector{this};
  ClubAuditRecordList _auditList;
  ClubInviteRecordList _inviteList;
  std::vector<Ref<ClubMemberRecord>> _members;
  Value _happenings;
  std::string _curMediatorTag;
  bool _hasPushHandlers = false, _isViewOpen = false, _isChangeUntold = false;
};
