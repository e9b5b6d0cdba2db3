#pragma once

#include <optional>

#include "foundation/Value.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactLook.h"
#include "qel/rules/artifact/KidRules.h"
#include "vosk/Actor.h"

class ArtifactKid;
class ArtifactKidNursery;
class ArtifactLog;
class BasisArtifact;
class BasisArtifactPoint;
class DevelopService;
class DevelopSystem;
class HomePopupQueue;
class SystemKeeper;
struct Response;

// What a step takes, for the player to read. A group is met when one of its conditions is.
struct ArtifactConditions {
  struct Condition {
    bool openState = false;
    std::string str;
  };
  using Group = std::vector<Condition>;
  std::vector<Group> groups;
  bool areMet = true;

  static bool isMet(const Group& group);
  // The text of the first condition that doesn't hold; empty when all groups are met.
  std::string findLacking() const;
};

enum class KidWishKind { kPublic, kReceived };

// The heroines' side of growth: their artifacts, the albums of their photos, their tours and their apprentices.
// Callbacks come on success only, when the models hold the new state. Lookups give null for an unknown id.
class ArtifactSystem : public Actor, public ArtifactLook {
 public:
  using Done = Callback<void()>;
  ArtifactSystem();
  ~ArtifactSystem() override;

  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view part, const Value& data) override;
  void listenPush() override;
  void startAfterLogin() override;

  // Opens the entrance over the screen that he comes from.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;

  bool hasRedPoint() override;
  bool hasArtifactRedPoint() const;
  bool hasRedPointById(std::string_view artifactId) const;
  // The bag fills the level, or it is full.
  bool checkLevelUpRedPointById(std::string_view artifactId) const;
  bool hasLogRedPoint() const;
  bool hasTourRedPoint() const;
  bool hasKidRedPoint() const;

  // ---- artifacts

  const std::vector<Ref<BasisArtifact>>& getArtifacts() const;
  BasisArtifact* getArtifactById(std::string_view artifactId) const;
  // Of a view's {`artifactId`}; throws when there is none.
  std::string readArtifactId(const Value& data) const;
  BasisArtifactPoint* getPointById(std::string_view artifactId, std::string_view pointId) const;
  ArtifactConditions parseArtifactUnlockCondition(std::string_view artifactId) const;
  ArtifactConditions parseArtifactAddExpCondition(std::string_view artifactId) const;

  // Breaks the seal, or reaches the next stage.
  void requestUpArtifact(std::string_view artifactId, Done done);
  void requestUpArtifactExp(std::string_view artifactId, int64_t feeds);
  void requestUpArtifactPoint(const std::string& artifactId, const std::string& pointId, Done done = {});
  void requestRsetArtifact(std::string_view artifactId);
  void requestArtifactActivateHarem(std::string_view artifactId, Done done);
  void requestUnlockSoul(std::string_view artifactId, std::string_view soulId);
  void requestRsetSoul(std::string_view artifactId, std::string_view soulId);
  // These show what came: one reward of the stage, all of it, all of the earlier ones.
  void requestArtiRewards(std::string_view artifactId, int rate);
  void getCurrStageRewards(std::string_view artifactId);
  void getHistoryRewards(std::string_view artifactId);

  // ---- albums

  const std::vector<Ref<ArtifactLog>>& getArtifactLogs() const { return _logs; }
  ArtifactLog* getArtifactLogById(std::string_view logId) const;
  // By whom it reaches, attribute kind to number.
  static Value getPhotoSkillEffect(std::string_view recordId);
  // Shows the photos that have come, one by one. Calls back afterwards, also when there are none or the request fails.
  void checkUnlockLogPopup(Done done = {});
  void requestReadArtifactRecord(std::string_view logId, std::string_view recordId, Done done = {});
  void requestReadArtifactLog(const std::string& logId);
  void requestClaimArtifactLog(std::string_view logId, int count);

  // ---- tours. Their callbacks get a list of {`artifactId`, `eventId`, `optionId`, `rewards`, `kidUid`}.

  using Toured = Callback<void(const Value& tours)>;
  RecoveringPoints getTourPower() const;
  static std::string getTourPowerUpItemId();
  bool hasTraveller() const;
  void requestArtifactRandomTour(Toured done);
  void requestArtifactOneKeyTour(Toured done);
  void requestArtifactSelectTourOption(int option, Toured done);
  void requestUseTourEnergyItem(Done done);

  // ---- kids

  ArtifactKidNursery& getNursery() const { return *_nursery; }
  ArtifactKid* getArtifactKidByUid(std::string_view kidUid) const;
  void requestChangeKidName(std::string_view kidUid, std::string_view name, Done done);
  void requestTutoringKid(std::string_view kidUid, Done done);
  void requestOneKeyTutoringKids(Done done);
  void requestUseKidEnergyItem(std::string_view kidUid);
  void requestKidGraduate(std::string_view kidUid, Done done);
  void requestBuyKidListSlot(ArtifactKidCategory category);
  void requestKidRetakeSkill(std::string_view kidUid, ArtifactKidRetakeType step, Done done);
  void requestKidAbroad(std::string_view kidUid);

  // ---- duos

  // As the server last listed them.
  const std::vector<Ref<ArtifactKid>>& getWishes(KidWishKind kind) const { return _wishes[static_cast<int>(kind)]; }
  void requestWishes(KidWishKind kind);
  // To everybody when there is no `rid`.
  void publishKidRequire(std::string_view kidUid, std::string_view rid, Done done);
  void revokeKidSocialRequire(std::string_view kidUid);
  // Both list the wishes anew, however it went.
  void acceptKidProposal(std::string_view babyUid, std::string_view kidUid, KidWishKind kind);
  void rejectKidProposal(std::string_view babyUid);
  // Asks which kids have found a partner; each is given once by `takeNewDuos`, as a list of uids.
  void refreshKidSocialStatus();
  Value takeNewDuos();

 protected:
  void userInject() override;

 private:
  using Answered = Callback<void(const Response&)>;
  void clearModels();
  ArtifactConditions parseConditions(const Value& groups, const std::string& heroId) const;
  ArtifactConditions::Condition parseCondition(const Value::Entry& condition, const std::string& heroId) const;
  // For steps that make the heroes stronger: keeps the combat from before, and tells the screens of a refusal.
  Answered afterStep(Callback<void(const Value& data)> done);
  Answered showingRewards();
  void showUnlockedPhotos(Value recordIds, Done done);

  Inject<DevelopService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<HomePopupQueue> _homePopups{this};
  std::vector<Ref<ArtifactLog>> _logs;
  Ref<ArtifactKidNursery> _nursery;
  std::vector<Ref<ArtifactKid>> _wishes[2];
  Value _newDuos;
};
