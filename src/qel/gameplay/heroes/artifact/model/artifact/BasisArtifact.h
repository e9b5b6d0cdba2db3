#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactPoint.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSoul.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactStageReward.h"
#include "qel/rules/artifact/ArtifactGrowth.h"

// An artifact, a heroine's keepsake, as the screens see it: its growth with points, souls and rewards, and how it is
// presented. `Strength` works out from the same data what the artifact gives the heroes.
class BasisArtifact : public Object, public ArtifactGrowth {
 public:
  // Takes over data of the artifact. What is missing stays as it is; points, souls and rewards that the artifact
  // doesn't have are ignored.
  virtual void synchronize(const Value& data);

  int getProgress() const { return _progress; }
  int getCharm() const { return _charm; }

  // Points and souls. Functions that look one up return null if there is none. Indexes count from 1.
  const std::vector<Ref<BasisArtifactPoint>>& getPointArray() const { return _pointArray; }
  BasisArtifactPoint* getPointById(std::string_view pointId) const;
  BasisArtifactPoint* getPointByIndex(int index) const;
  int getSubShowLevel() const;
  int getSubAttrLevel() const;
  void rSetPointListData();
  const std::vector<ArtifactSoul>& getSoulSlotArray() const { return _soulSlotArray; }
  const ArtifactSoul* getSoulSlotById(std::string_view soulId) const;
  // True if the player could light a soul now.
  bool hasActiveSoul() const;
  int getSoulCanActiveCount() const { return _soulCanActiveCount; }

  // Returns the skill that the last finished stage has given, or "".
  std::string hasRareityEffect() const;
  // Returns the skill of the last stage that gives one, or "".
  std::string getMaxRareityEffect() const;
  struct RarityRise {
    int rare = 0;
    std::string heroId;
  };
  // Returns the hero and the rarity that the first special effect among the stages' skills names. If that effect
  // doesn't raise a rarity, they are "" and 0. `std::nullopt` if no stage gives a special effect.
  std::optional<RarityRise> hasUpRareityHero() const;

  // Rewards.
  const ArtifactReward* getRewardByRate(int rate, int stage) const;
  const ArtifactReward* getRewardByRate(int rate) const { return getRewardByRate(rate, getStage()); }
  // Returns the first stage's rewards if the stage has none of its own, such as stage 0.
  const std::vector<ArtifactReward>& getRewardListByStage(int stage) const;
  struct LeftOver {
    int stage;
    const ArtifactReward* rewardData;
  };
  // Returns the rewards of earlier stages that the player can still take.
  std::vector<LeftOver> getOneGetRewards() const;
  // Returns how many rewards of the present stage the player can take.
  int countReadyRewards() const;
  // These two always return false. Ask `countReadyRewards` and `getOneGetRewards` instead.
  bool hasRewardToOnceGet() const { return false; }
  bool hasStageRewardToGet() const { return false; }

  // Presentation.
  std::string getName() const { return readText("Name"); }
  std::string getDesc() const { return readText("Desc"); }
  std::string getLongDesc() const { return readText("LongDesc"); }
  int getIndex() const { return getConfig()["Index"].asInt32(); }
  int getShowType() const { return getConfig()["ShowType"].asInt32(); }
  std::string getKeepsakePath() const { return getConfig()["Keepsake"].asText(); }
  const Value& getEggs() const { return getConfig()["Eggs"]; }
  const Value& getShowCondition() const { return getConfig()["ShowCondition"]; }
  const Value& getRarityChangeShow() const { return getConfig()["RarityChangeShow"]; }
  const Value& getStageTotal() const { return getConfig()["StageTotal"]; }
  const Value& getReward() const { return getConfig()["Reward"]; }
  const Value& getUnlockInfo() const { return getConfig()["UnlockInfo"]; }
  const Value& getLockInfo() const { return getConfig()["LockInfo"]; }

  struct Placing {
    Vec2 offset;
    float scale = 1;
    static Placing from(const Value& offset, const Value& scale);
  };
  Placing getPortraitParam() const { return readPlacing("Offset", "Scale"); }
  Placing getPortraitSpineParam() const { return readPlacing("OffsetSpine", "ScaleSpine"); }
  Placing getEntrancePortraitParam() const { return readPlacing("EnterOffset", "EnterScale"); }
  Vec2 getPortraitUnlockOffset() const { return Placing::from(getConfig()["UnlockOffset"], {}).offset; }
  std::string getPortraitPathByStage(int stage) const;
  std::string getPortraitPathByStage() const { return getPortraitPathByStage(getStage()); }
  struct PortraitSpine {
    std::string model, skin;
  };
  PortraitSpine getPortraitSpine(int stage) const;
  PortraitSpine getPortraitSpine() const { return getPortraitSpine(getStage()); }

  // Returns how the new stage is presented, {`Pic`, `Dialogue`}, or `Value()`.
  Value getUpAnimConfig(int stage) const;
  Value getUpAnimConfig() const { return getUpAnimConfig(getStage()); }
  // Where the pictures stand when a new stage is presented.
  struct UpParts {
    Value offsets;
    Placing back;
    float scale = 1;
  };
  UpParts getUpPartConfig() const;

 protected:
  explicit BasisArtifact(std::string_view id);

  std::vector<Ref<BasisArtifactPoint>> _pointArray;

 private:
  void setPointStage();
  const ArtifactStageReward* findStageReward(int stage) const;
  std::string readText(std::string_view column) const;
  Placing readPlacing(std::string_view offset, std::string_view scale) const;

  int _progress = 0, _charm = 0, _soulCanActiveCount = 0;
  std::vector<ArtifactSoul> _soulSlotArray;
  std::vector<ArtifactStageReward> _rewardList;
};
