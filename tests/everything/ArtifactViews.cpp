#include "qel/base/game/QelGame.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

Value artifactSample(const char* artifactId) { return Value::map({{"artifactId", artifactId}}); }

ViewSample::Make firstKidOf(ArtifactKidCategory category) {
  return [category](QelGame& game) {
    const ArtifactKidNursery& nursery = game.getInjector()->getInstance<ArtifactSystem>()->getNursery();
    return Value::map({{"kidUid", nursery.getKidList(category).getKidMap().begin()->first}});
  };
}

Value tourSample(const char* artifactId, const char* eventId) {
  const Value dust = Value::map({{"code", "IR_ArtiUp"}, {"amount", 3}});
  return artifactSample(artifactId).set("eventId", eventId).set("rewards", Value::list({dust}));
}

const ViewSample kArtifactLock("ArtifactLockView", artifactSample("Arti_H008"));
const ViewSample kSpecialPage("SorvanePointInfoView", artifactSample("Arti_H003"));
const ViewSample kNormalPage("ArtifactPointInfoView", artifactSample("Arti_H006"));
const ViewSample kArtifactPointTip("ArtifactPointInfoTipView",
                                   artifactSample("Arti_H006").set("pointId", "Arti_H006_P5"));
const ViewSample kArtifactChoice("UpArtifactSorvaneTipView", [](QelGame& game) {
  const Value offer = Value::map({{"0", "Arti_H008_P1"}, {"1", "Arti_H008_P6"}, {"2", "Arti_H008_P4"}});
  game.getInjector()
      ->getInstance<ArtifactSystem>()
      ->getArtifactById("Arti_H008")
      ->synchronize(Value::map({{"pointLvUpChoice", offer}}));
  return Value("Arti_H008");
});
const ViewSample kArtifactStageUp("UpArtifactResultView", Value("Arti_H006"));
const ViewSample kArtifactReward("ArtifactRewardTipView", artifactSample("Arti_H003").set("rate", 100));
const ViewSample kArtifactItemTip("GetArtifactItemTipView", Value::map({{"amount", 5}}));
const ViewSample kArtifactHall("ArtifactHaremView", Value::map({{"lightHeroId", "H003"}}));

const ViewSample kNewPhoto("ArtifactLogUnlockView", Value::map({{"recordId", "Photo_H003_4"}}));
const ViewSample kPhotoPages("QueenPhotoPopupView",
                             Value::map({{"logId", "Album_H003"}, {"recordId", "Photo_H003_5"}}));

const ViewSample kTourEvent("ArtifactTourEventView", tourSample("Arti_H003", "Tour_Tide"));
const ViewSample kTourResults("ArtifactTourResultView",
                              Value::map({{"tours", Value::list({tourSample("Arti_H003", "Tour_Steps"),
                                                                 tourSample("Arti_H006", "Tour_Attic"),
                                                                 tourSample("Arti_H003", "Tour_Kite")})}}));

const ViewSample kKidName("ArtifactKidNameView", firstKidOf(ArtifactKidCategory::kGrowing));
const ViewSample kKidRetake("ArtifactKidRetakeView", firstKidOf(ArtifactKidCategory::kGraduated));
const ViewSample kKidWish("ArtifactKidWishView", firstKidOf(ArtifactKidCategory::kGraduated));
const ViewSample kKidDuo("ArtifactKidEngageSuccessView", firstKidOf(ArtifactKidCategory::kEngaged));

// Each time it opens, the view suggests a random name.
const MeantSo kChildName("ArtifactKidNameView", "input#0.#1 stands");

}  // namespace
