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

// What an artifact needs before it can be unlocked, fed or taken to its next stage, with texts for the player. All
// groups must be met. A group is met if one of its conditions is.
struct ArtifactConditions {
  struct Condition {
    bool openState = false;
    std::string str;
  };
  using Group = std::vector<Condition>;
  std::vector<Group> groups;
  bool areMet = true;

  static bool isMet(const Group& group);
  // Returns the text of the first condition that isn't met, or "" if all groups are met.
  std::string findLacking() const;
};

enum class KidWishKind { kPublic, kReceived };

// What the player does with the heroines: raises their artifacts, collects their photos in albums, sends them on tours,
// and teaches their apprentices, the kids. A kid that has graduated can form a duo with another player's graduate.
// Callbacks are called on success only, when the models have the new state. Functions that look something up return
// null for an unknown id.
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

  // Opens the entrance to the heroines' screens over the present screen. If `gotoView` is given, it gets the data and
  // opens a screen instead. If the feature is locked, tells the player so and returns false.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;

  bool hasRedPoint() override;
  bool hasArtifactRedPoint() const;
  bool hasRedPointById(std::string_view artifactId) const;
  // True if the artifact may be fed and the bag holds enough items to fill its level, or if the level is full and a
  // point can rise.
  bool checkLevelUpRedPointById(std::string_view artifactId) const;
  bool hasLogRedPoint() const;
  bool hasTourRedPoint() const;
  bool hasKidRedPoint() const;

  // ---- artifacts

  const std::vector<Ref<BasisArtifact>>& getArtifacts() const;
  BasisArtifact* getArtifactById(std::string_view artifactId) const;
  // Returns the `artifactId` of a view's data. Throws if there is no such artifact.
  std::string readArtifactId(const Value& data) const;
  BasisArtifactPoint* getPointById(std::string_view artifactId, std::string_view pointId) const;
  ArtifactConditions parseArtifactUnlockCondition(std::string_view artifactId) const;
  ArtifactConditions parseArtifactAddExpCondition(std::string_view artifactId) const;

  // Breaks the artifact's seal, or takes the artifact to its next stage.
  void requestUpArtifact(std::string_view artifactId, Done done);
  void requestUpArtifactExp(std::string_view artifactId, int64_t feeds);
  void requestUpArtifactPoint(const std::string& artifactId, const std::string& pointId, Done done = {});
  void requestRsetArtifact(std::string_view artifactId);
  // Leads the heroine of a special artifact into the Hall of Companions.
  void requestArtifactActivateHarem(std::string_view artifactId, Done done);
  void requestUnlockSoul(std::string_view artifactId, std::string_view soulId);
  void requestRsetSoul(std::string_view artifactId, std::string_view soulId);
  // These take rewards and show them: one of the present stage, all of the present stage, all of earlier stages.
  void requestArtiRewards(std::string_view artifactId, int rate);
  void getCurrStageRewards(std::string_view artifactId);
  void getHistoryRewards(std::string_view artifactId);

  // ---- albums

  const std::vector<Ref<ArtifactLog>>& getArtifactLogs() const { return _logs; }
  ArtifactLog* getArtifactLogById(std::string_view logId) const;
  // Returns what a photo gives: for each target of its effects, attribute kind to number.
  static Value getPhotoSkillEffect(std::string_view recordId);
  // Shows the photos that have just come, one by one, and then calls `done`. That is also called if there is nothing to
  // show or the request fails.
  void checkUnlockLogPopup(Done done = {});
  void requestReadArtifactRecord(std::string_view logId, std::string_view recordId, Done done = {});
  void requestReadArtifactLog(const std::string& logId);
  void requestClaimArtifactLog(std::string_view logId, int count);

  // ---- tours. `Toured` is called with a list of {`artifactId`, `eventId`, `optionId`, `rewards`, `kidUid`}.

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

  // Returns other players' wishes as the server last listed them.
  const std::vector<Ref<ArtifactKid>>& getWishes(KidWishKind kind) const { return _wishes[static_cast<int>(kind)]; }
  void requestWishes(KidWishKind kind);
  // Sends a graduate's wish for a partner to the player `rid`, or to everybody if `rid` is "".
  void publishKidRequire(std::string_view kidUid, std::string_view rid, Done done);
  void revokeKidSocialRequire(std::string_view kidUid);
  // Both ask for the list of wishes anew afterwards, even if the server has refused.
  void acceptKidProposal(std::string_view babyUid, std::string_view kidUid, KidWishKind kind);
  void rejectKidProposal(std::string_view babyUid);
  // Asks the server which kids have found a partner.
  void refreshKidSocialStatus();
  // Returns the uids of the kids that have found a partner since the last call.
  Value takeNewDuos();

 protected:
  void userInject() override;

 private:
  using Answered = Callback<void(const Response&)>;
  void clearModels();
  ArtifactConditions parseConditions(const Value& groups, const std::string& heroId) const;
  ArtifactConditions::Condition parseCondition(const Value::Entry& condition, const std::string& heroId) const;
  // Returns the callback for a request that may change how strong the heroes are. Also remembers the combat from before
  // the request. If the server refuses, the screens are told by `EVT_ARTIFACT_REFUSED`.
  Answered afterStep(Callback<void(const Value& data)> done);
  // Returns a callback that shows the rewards in the server's answer.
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
