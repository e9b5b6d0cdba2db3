#pragma once

#include "qel/base/server/Service.h"

// The operations' numbers; the server's files of the feature tell what each takes and answers.
enum class ClubRequest {
  kInfo = 42001,
  kSimpleInfo = 42002,
  kList = 42003,
  kCard = 42004,
  kFound = 42005,
  kApply = 42006,
  kWithdraw = 42007,
  kAnswerInvitation = 42008,
  kQuit = 42009,
  kKick = 42010,
  kMembers = 42011,
  kApplicants = 42012,
  kAccept = 42013,
  kRefuse = 42014,
  kThresholdMax = 42015,
  kSetThreshold = 42016,
  kRecruit = 42017,
  kCandidates = 42018,
  kInvite = 42019,
  kPosition = 42020,
  kRename = 42021,
  kWelcome = 42022,
  kAnnouncement = 42023,
  kSloganAndEmblem = 42024,
  kMail = 42025,
  kDonate = 42026,
  kRecommend = 42027,
  kOwnSpots = 42030,
  kOpenSpot = 42031,
  kSetTrainees = 42032,
  kBoostInfo = 42033,
  kMemberSpots = 42034,
  kBoost = 42035,
  kBoostOnce = 42036,
  kBoostAll = 42037,
  kMarks = 42038,
};

class ClubService : public Service {
 public:
  void request(ClubRequest request, const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(static_cast<int>(request), params, std::move(callback)), blockUI);
  }
};
