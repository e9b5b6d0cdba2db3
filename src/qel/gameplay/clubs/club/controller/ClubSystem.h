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

// The player's club and all that he can do in it. Requests check nothing; their callbacks run on success only, after
// the records have changed. A mode of the club needs the first paragraph, and a row in the table "ClubEntry".
class ClubSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  // Gets the answer's data.
  using Answered = Callback<void(const Value& data)>;

  Club* getClub() const;
  ClubBasisInfo* getClubInfoOj() const { return &getClub()->getInfo(); }
  bool getHasJoinClub() const { return !getClubId().empty(); }
  const std::string& getClubId() const { return getClubInfoOj()->getClubId(); }
  const std::string& getName() const { return getClubInfoOj()->getName(); }
  // 0 without a club.
  int getLevel() const { return getClubInfoOj()->getLevel(); }
  // Also for a player without one. The short one brings neither rank nor points.
  void requestClubInfo(Done callback = {}, bool blockUI = true);
  void requestClubSimpleInfo(bool blockUI = false);

  static std::string getPositionNameStr(ClubPosition position);
  // "3 h ago"
  static std::string getTimeStr(int64_t seconds);

  // Finding a club. A page is {`lb`, `pr`, `total`}; with a name it holds the clubs that have it in theirs.
  void requestClubList(int64_t first, int64_t last, const std::string& name, Answered callback);
  void requestClubCard(const std::string& clubId, Callback<void(const ClubCard&)> callback);
  // False: the server would refuse him, and say why.
  bool mayApply(const ClubCard& card) const;
  void requestCreateClub(const std::string& name, const std::string& icon);
  // Without an id he joins any that is open. The callback runs only when he has to wait for an answer.
  void requestApplyClub(const std::string& clubId, Done onApplied = {});
  void requestCancelApply(const std::string& clubId, Done callback);
  void requestAnswerInvitation(const std::string& clubId, bool agrees);
  void requestQuitClub();

  // Members, by position and contribution; and the last happenings, each {`kind`, `name`, `time`, `value`}.
  const std::vector<Ref<ClubMemberRecord>>& getMembers() const { return _members; }
  const Value& getHappenings() const { return _happenings; }
  // These tell by EVT_CLUB_MEMBERS_CHANGED.
  void requestMembers(Done callback = {});
  void changePlayerPos(const std::string& rid, ClubPosition position, Done callback);
  void requestKickMember(const std::string& rid, Done callback);

  // Recruiting.
  const ClubAuditRecordList& getAuditRecordListOj() const { return _auditList; }
  void requestAuditList(int first, int last, bool blockUI, Done callback);
  void agreeEnterClubApply(const std::string& rid, Done callback);
  // A rid, or "All".
  void refuseEnterClubApply(const std::string& rid, Done callback);
  void getClubThresholdMax(Callback<void(int level, int64_t combat)> callback);
  void requestSetAudit(ClubAuditType type, int64_t level, int64_t combat, Done callback);
  void sendRecruitMsg(Done callback);
  const ClubInviteRecordList& getInviteRecordListOj() const { return _inviteList; }
  void requestInviteList(Done callback);
  void requestInviteOne(const std::string& rid, Done callback) { requestInviteAll({rid}, std::move(callback)); }
  void requestInviteAll(const std::vector<std::string>& rids, Done callback);

  // The club's texts. Of a preset welcome only the index is sent; a mail's title is the server's.
  void changeClubName(const std::string& name, Done callback);
  void setWelcomeMsg(const std::string& text, int index, bool isSelfEdit, Done callback);
  void requestModifiAnnouncement(const std::string& text, Done callback = {});
  // Without an icon the emblem stays.
  void requestSetSlogan(const std::string& slogan, const std::string& icon, Done callback);
  int getMailLimitCount() const;
  void sendClubMail(const std::string& content, Done callback);
  // The popup in which the player is writing; news of the club wait until it is cleared.
  void setCurMediatorTag(std::string tag = {});

  // Donations. `times` is 1, or 0 for all that are left; tells by EVT_CLUBDONATE_SUCC.
  int getMaxDonateCount() const;
  std::optional<ClubTechPoint> getTechPoint(std::string_view techId, std::string_view pointId) const;
  bool isDonationPointUnlock(int memberLimit) const;
  void requestClubDonate(std::string_view techId, std::string_view pointId, const ClubDonationKind& kind, int times);
  void requestRecommendPoint(const std::string& pointId);

  // Training. Red point 1: a spot is empty; 2: a trainee is full; 3: boosts are left. Once seen it is off for the day.
  bool getClubPraticeRedPointStatus(int kind) const;
  void setClubPraticeRedPointStatus(int kind);
  int getGivesLeft() const;
  void requestOwnTrainSpots(Done callback = {});
  void requestOpenTrainSpot(const std::string& spotId, Done callback);
  // {`params`: spot id to hero id}
  void requestChangeSelfClubTrainingTeam(const Value& data, Answered callback);
  void requestQueryClubTrainBoostInfo(Answered callback);
  void requestQueryPlayerTrainBoostInfo(const std::string& rid, Answered callback);
  void requestClubTrainBoostPlayer(const std::string& rid, const std::string& configId, Answered callback);
  void requestAutoClubTrainBoostOnce(Answered callback);
  void requestAutoClubTrainBoostAll(Answered callback);
  void requestSetClubTrainStarPlayer();

  // While "ClubView" is open, pushes may rebuild or close it.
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
  // For requests that answer with the club; and with the own spots.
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
