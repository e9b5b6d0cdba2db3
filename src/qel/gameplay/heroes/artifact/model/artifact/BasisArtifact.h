#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactPoint.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSoul.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactStageReward.h"
#include "qel/rules/artifact/ArtifactGrowth.h"

// A heroine's keepsake as the screens see it: its growth with points, souls and rewards, and how it is presented.
// What it gives the heroes is reckoned by `Strength`, from the same data.
class BasisArtifact : public Object, public ArtifactGrowth {
 public:
  // What the block lacks stays as it is; points, souls and rewards that it doesn't have are passed over.
  virtual void synchronize(const Value& data);

  int getProgress() const { return _progress; }
  int getCharm() const { return _charm; }

  // Points and souls. Null where there is none; indexes count from 1.
  const std::vector<Ref<BasisArtifactPoint>>& getPointArray() const { return _pointArray; }
  BasisArtifactPoint* getPointById(std::string_view pointId) const;
  BasisArtifactPoint* getPointByIndex(int index) const;
  int getSubShowLevel() const;
  int getSubAttrLevel() const;
  void rSetPointListData();
  const std::vector<ArtifactSoul>& getSoulSlotArray() const { return _soulSlotArray; }
  const ArtifactSoul* getSoulSlotById(std::string_view soulId) const;
  // One could be lit.
  bool hasActiveSoul() const;
  int getSoulCanActiveCount() const { return _soulCanActiveCount; }

  // The skills of stages: that of the last finished one, and the best there is. Empty for none.
  std::string hasRareityEffect() const;
  std::string getMaxRareityEffect() const;
  struct RarityRise {
    int rare = 0;
    std::string heroId;
  };
  std::optional<RarityRise> hasUpRareityHero() const;

  // Rewards.
  const ArtifactReward* getRewardByRate(int rate, int stage) const;
  const ArtifactReward* getRewardByRate(int rate) const { return getRewardByRate(rate, getStage()); }
  const std::vector<ArtifactReward>& getRewardListByStage(int stage) const;
  struct LeftOver {
    int stage;
    const ArtifactReward* rewardData;
  };
  // Those of earlier stages that still wait.
  std::vector<LeftOver> getOneGetRewards() const;
  // Of this stage.
  int countReadyRewards() const;
  // Always false: ask the rewards themselves.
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

  // The presentation of a new stage: {`Pic`, `Dialogue`}, or nothing; and where its pictures stand.
  Value getUpAnimConfig(int stage) const;
  Value getUpAnimConfig() const { return getUpAnimConfig(getStage()); }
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
