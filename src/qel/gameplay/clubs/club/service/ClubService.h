#pragma once

#include "qel/base/server/Service.h"

// The numbers of the requests. The code in server/features/clubs/club/ shows what each takes and answers.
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

  // The requests of the club's boss.
  void requestBossEnter(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42101, params, std::move(callback)), blockUI);
  }
  void requestBossPointInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42102, params, std::move(callback)), blockUI);
  }
  void requestBeginFight(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42103, params, std::move(callback)).answering({GS_ClubBossKilled}), blockUI);
  }
  void requestEndFight(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42104, params, std::move(callback)), blockUI);
  }
  void requestOneKeyClubBossFight(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42105, params, std::move(callback)), blockUI);
  }
  void requestTakePassReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42106, params, std::move(callback)), blockUI);
  }
  void requestPointProgressRewardInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42107, params, std::move(callback)), blockUI);
  }
  void requestOneKeyTakeReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42108, params, std::move(callback)), blockUI);
  }
  void requestAutoEmbattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42109, params, std::move(callback)), blockUI);
  }
  void requestGetMembersProgress(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42110, params, std::move(callback)), blockUI);
  }
  void requestDamageRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42111, params, std::move(callback)), blockUI);
  }
  void requestPointPassRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42112, params, std::move(callback)), blockUI);
  }
  void requestAddLikeNum(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42113, params, std::move(callback)), blockUI);
  }
};
