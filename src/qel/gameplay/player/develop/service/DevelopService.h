#pragma once

#include "qel/base/server/Service.h"

// Requests for what the player develops beside the heroes. The callers know the parameters.
class DevelopService : public Service {
 public:
#define REQUEST(name, operation)                                              \
  void name(const Value& params, bool blockUI, ResponseCallback callback) {   \
    sendRequest(newRequest(operation, params, std::move(callback)), blockUI); \
  }

  // Player and teams.
  REQUEST(requestChangePlayerName, 10003)
  REQUEST(requestChangePlayerSlogan, 10008)
  REQUEST(requestCommunityReward, 10031)
  REQUEST(requestGuideDataEvent, 10032)
  REQUEST(requestGameLoadDataEvent, 10033)
  REQUEST(requestEmbattle, 10209)
  REQUEST(requestAutoEmbattle, 10214)

  // Artifacts, and the heroines' photo albums, here called logs.
  REQUEST(requestUpArtifactPoint, 11203)
  REQUEST(requestRsetArtifact, 11204)
  REQUEST(requestArtiRewards, 11205)
  REQUEST(requestUpArtifact, 11206)
  REQUEST(requestUnlockSoul, 11207)
  REQUEST(requestRsetSoul, 11208)
  REQUEST(getHistoryRewards, 11209)
  REQUEST(getCurrStageRewards, 11210)
  REQUEST(requestUpArtifactExp, 11211)
  REQUEST(requestReadArtifactPopup, 11212)
  REQUEST(requestReadArtifactLog, 11213)
  REQUEST(requestClaimArtifactLog, 11214)
  REQUEST(requestReadArtifactRecord, 11215)
  REQUEST(requestArtifactActivateHarem, 11216)

  // Artifact kids and tours.
  REQUEST(requestArtifactSelectTourOption, 14501)
  REQUEST(requestTutoringKid, 14502)
  REQUEST(requestOneKeyTutoringKids, 14503)
  REQUEST(requestBuyKidListSlot, 14504)
  REQUEST(requestKidGraduate, 14505)
  REQUEST(requestUseKidEnergyItem, 14506)
  REQUEST(requestUseTourEnergyItem, 14507)
  REQUEST(requestChangeKidName, 14508)
  REQUEST(publishKidRequireToPublic, 14509)
  REQUEST(publishKidRequireToPlayer, 14510)
  REQUEST(requestKidAbroad, 14511)
  REQUEST(revokeKidSocialRequire, 14512)
  REQUEST(acceptKidProposal, 14513)
  REQUEST(refreshKidSocialStatus, 14514)
  REQUEST(getKidPublicProposal, 14515)
  REQUEST(getKidSocialReceive, 14516)
  REQUEST(rejectKidProposal, 14517)
  REQUEST(requestKidRetakeSkill, 14518)
  REQUEST(requestArtifactRandomTour, 14519)
  REQUEST(requestArtifactOneKeyTour, 14520)

  // Sect catalog.
  REQUEST(requestUnLockCatalog, 11501)
  REQUEST(requestUpCatalogLevel, 11502)
  REQUEST(requestUpMannerLevel, 11504)
  REQUEST(requestUnLockMind, 11506)
  REQUEST(requestUnLockPosture, 11507)
  REQUEST(requestPostureUnlock, 11507)
  REQUEST(requestUpPostureLevel, 11508)
  REQUEST(requestPostureQualityUp, 11509)
  REQUEST(requestProgressReward, 11510)
  REQUEST(requestGetRecommend, 11511)
  REQUEST(requestMannerExam, 11512)
  REQUEST(requestQuitMannerExam, 11513)
  REQUEST(requestClearSectCD, 11514)

  // Signets.
  REQUEST(signetExpUp, 11701)
  REQUEST(signetsForm, 11702)

#undef REQUEST
};
