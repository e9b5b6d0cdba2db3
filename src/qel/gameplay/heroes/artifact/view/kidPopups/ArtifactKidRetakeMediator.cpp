#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidRetakeMediator.h"

#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKid.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidWidgets.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

namespace {

Value getRetakeCost() {
  return makeCost(CurrencyIdKind::kDiamond, ConfigReader::getConfigValue("Kid_RetakeCost").asInt());
}

}  // namespace

void ArtifactKidRetakeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _kidUid = data["kidUid"].asText();
  bindFrame(Strings::get("Kid_RetakeTitle"));
  const auto ask = [this](ArtifactKidRetakeType step) { return whileAlive([this, step] { request(step); }); };
  bindWidget<TwoLevelMainButton>("main.start.btn_retake",
                                 {.text = Strings::get("Kid_Retake"), .onClick = ask(ArtifactKidRetakeType::kApply)});
  bindWidget<TwoLevelMainButton>(
      "main.drawn.btn_save", {.text = Strings::get("Kid_RetakeSave"), .onClick = ask(ArtifactKidRetakeType::kSave)});
  bindWidget<TwoLevelViceButton>("main.drawn.btn_give_up", {.text = Strings::get("Kid_RetakeGiveUp"),
                                                            .onClick = ask(ArtifactKidRetakeType::kGiveUp)});
  bindWidget<CostLineWidget>("main.start.cost", {.costs = getRetakeCost(), .style = {.ground = Ground::kLight}});
  showSkills();
}

void ArtifactKidRetakeMediator::showSkills() {
  const auto* kid =
      dynamic_cast<const ArtifactGraduatedKid*>(_developSystem->getArtifactSystem()->getArtifactKidByUid(_kidUid));
  if (!kid) return close();
  const bool hasDrawn = kid->isRetaking();
  setText("main.txt_about",
          Strings::get("Kid_RetakeAbout",
                       {{"name", kid->getName()}, {"range", ArtifactParts::getRangeText(kid->getTarget())}}));
  setText("main.old.txt_skill", KidLines::describe(kid->getGraduateSkill()));
  setText("main.new.txt_skill", hasDrawn ? KidLines::describe(kid->getRetakeSkill()) : "?");
  child("main.start")->setVisible(!hasDrawn);
  child("main.drawn")->setVisible(hasDrawn);
}

void ArtifactKidRetakeMediator::request(ArtifactKidRetakeType step) {
  const bool isPaid = step == ArtifactKidRetakeType::kApply;
  if (isPaid && !_developSystem->getBagSystem()->checkCostsEnough(getRetakeCost(), Shortage::kAlert)) return;
  _developSystem->getArtifactSystem()->requestKidRetakeSkill(_kidUid, step, whileAlive([this] {
                                                               _developSystem->checkTopHerosCombatChange(getView());
                                                               showSkills();
                                                             }));
}
