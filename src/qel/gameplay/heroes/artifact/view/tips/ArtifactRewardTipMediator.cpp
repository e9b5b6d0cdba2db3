#include "qel/gameplay/heroes/artifact/view/tips/ArtifactRewardTipMediator.h"

#include "engine/nodes/RichText.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"

void ArtifactRewardTipMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  const BasisArtifact* artifact = _artifactSystem->getArtifactById(data["artifactId"].text());
  const ArtifactReward* reward = artifact ? artifact->getRewardByRate(data["rate"].asInt32()) : nullptr;
  if (!reward) return close();
  addRewardIcons(reward->listContent(), {0, 10});
  const bool isTaken = reward->state == ArtifactRewardState::kHasGet;
  _sureBtn->setVisible(reward->state == ArtifactRewardState::kNotGet);
  _receiveBtn->setVisible(reward->state == ArtifactRewardState::kCanGet);
  _hasReceivedImg->setVisible(isTaken);
  _normalBoxInfo->setVisible(false);

  const Ref<RichText> line =
      GameStyle::createRichText(Strings::get("Artifact_Text57", {{"fontName", DEFAULT_TTF_FONT},
                                                                 {"name", artifact->getName()},
                                                                 {"num", reward->rate},
                                                                 {"color", isTaken ? "#ffb43e" : "#b81d25"}}));
  const Rect place = _normalBoxInfo->getBoundingBox();
  line->setName("txt_line");
  line->setAnchorPoint({0.5f, 0.5f});
  line->setPosition(place.x + place.width / 2, place.y + place.height / 2);
  GameStyle::autoShrinkRichText(line.get(), place.width);
  child("main")->addChild(line);
}
