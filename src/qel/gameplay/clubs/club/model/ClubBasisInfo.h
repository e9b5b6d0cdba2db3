#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/clubs/club/model/ClubCard.h"

enum class ClubAuditRedPointState { kNo = 0, kYes = 1 };

// The player's club, and the player's position in it. Times are seconds of the server's clock.
class ClubBasisInfo {
 public:
  ClubBasisInfo();

  // Reads the fields that the data have. Fields that are missing or false keep their values.
  void sync(const Value& data);
  // Resets everything, as for a player without a club. Keeps only when the player last joined and left a club, and how
  // many clubs they have joined.
  void forgetClub();

  const std::string& getName() const { return _name; }
  void setName(std::string name) { _name = std::move(name); }
  // Returns "" if the player has no club.
  const std::string& getClubId() const { return _clubId; }
  void setClubId(std::string clubId) { _clubId = std::move(clubId); }
  int getLevel() const { return _level; }
  int getRank() const { return _rank; }
  const std::string& getSlogan() const { return _slogan; }
  const std::string& getIcon() const { return _icon; }
  const std::string& getProprieterName() const { return _proprieterName; }

  ClubPosition getPosition() const { return _position; }
  bool may(ClubRight right) const { return ClubRules::may(_position, right); }
  bool canAuditMember() const { return may(ClubRight::kRecruit); }

  // `getPlayerCount` counts all members, of whom there may be `getMemberLimitCount`. `getMemberCount` counts only those
  // with the position `kMember`. Elite members and deputies (`DProprieter`) have limits of their own.
  int getPlayerCount() const { return _playerCount; }
  int getMemberCount() const { return _memberCount; }
  int getMemberLimitCount() const { return _memberLimitCount; }
  bool isFull() const { return _playerCount >= _memberLimitCount; }
  int getEliteCount() const { return _eliteCount; }
  int getEliteLimitCount() const { return _eliteLimitCount; }
  int getDProprieterCount() const { return _dProprieterCount; }
  int getDProprieterLimitCount() const { return _dProprieterLimitCount; }

  // What the whole club has done today: mails sent, members removed, and the experience from donations.
  int getSendMailCount() const { return _sendMailCount; }
  int getTodayKickCount() const { return _todayKickCount; }
  int getTodayDonation() const { return _todayDonation; }
  // The donation point that the club recommends, "" if none: its column `Tech`, and its id in "ClubTechnologyPoint".
  const std::string& getCurRecommendedFunc() const { return _curRecommendedFunc; }
  const std::string& getCurRecommendedPoint() const { return _curRecommendedPoint; }

  const ClubAuditCondiRecord& getAuditCondition() const { return _auditCondition; }
  int64_t getRecruitTime() const { return _recruitTime; }
  // Whether there were applicants when the screen of applications was last drawn.
  ClubAuditRedPointState getAuditRedPoint() const { return _auditRedPoint; }
  void setAuditRedPoint(ClubAuditRedPointState state) { _auditRedPoint = state; }
  // True if players are waiting to be accepted, and the player may do that.
  bool getHasNewApply() const { return _hasNewApply; }
  void setHasNewApply(bool hasNewApply) { _hasNewApply = hasNewApply; }
  const std::vector<ClubCard>& getInvitations() const { return _invitations; }
  void setInvitations(std::vector<ClubCard> invitations) { _invitations = std::move(invitations); }

  // The welcome for new members: the text in use, the club's own text, and the number of the one in use. That is a
  // preset counted from 1, or `ClubRules::kOwnWelcome`.
  const std::string& getWelcomeMsg() const { return _welcomeMsg; }
  const std::string& getSelfEditWelMsg() const { return _selfEditWelMsg; }
  int getWelcomeIndex() const { return _welcomeIndex; }
  void setWelcome(int index, std::string ownText);

  // The announcement, and whether it has changed since the player last closed the club's screen. Changes while the game
  // isn't running don't count.
  const std::string& getManifesto() const { return _manifesto; }
  bool getManifestoM() const { return _manifestoM; }
  void setManifestoM(bool hasChanged) { _manifestoM = hasChanged; }

  int64_t getLastQuitTime() const { return _lastQuitTime; }
  int64_t getLastJoinTime() const { return _lastJoinTime; }
  int getJoinedClubCount() const { return _joinedClubCount; }

 private:
  void syncManifesto(const std::string& text);

  std::string _name, _clubId, _slogan, _icon, _proprieterName;
  int _level = 0, _rank = 0;
  ClubPosition _position = ClubPosition::kNone;
  int _playerCount = 0, _memberCount = 0, _eliteCount = 0, _dProprieterCount = 0;
  int _memberLimitCount, _eliteLimitCount, _dProprieterLimitCount;
  int _sendMailCount = 0, _todayKickCount = 0, _todayDonation = 0;
  std::string _curRecommendedFunc, _curRecommendedPoint;
  ClubAuditCondiRecord _auditCondition;
  int64_t _recruitTime = 0;
  ClubAuditRedPointState _auditRedPoint = ClubAuditRedPointState::kNo;
  bool _hasNewApply = false;
  std::vector<ClubCard> _invitations;
  std::string _welcomeMsg, _selfEditWelMsg;
  int _welcomeIndex = 1;
  std::string _manifesto;
  bool _manifestoM = false;
  int64_t _lastQuitTime = 0, _lastJoinTime = 0;
  int _joinedClubCount = 0;
};
