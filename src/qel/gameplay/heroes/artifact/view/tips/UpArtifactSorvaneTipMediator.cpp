#include "qel/gameplay/heroes/artifact/view/tips/UpArtifactSorvaneTipMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

void UpArtifactSorvaneTipMediator::enterWithData(const Value& data) {
  constexpr float kTurnStep = 0.12f;
  QelPopupViewMediator::enterWithData(data);
  _artifactId = data.asText();
  const auto* artifact = dynamic_cast<const ArtifactSorvane*>(_artifactSystem->getArtifactById(_artifactId));
  if (!artifact) return close();
  std::vector<const BasisArtifactPoint*> offered;
  for (const auto& [index, pointId] : artifact->getRamondIds())
    if (const BasisArtifactPoint* point = artifact->getPointById(pointId)) offered.push_back(point);
  const int count = static_cast<int>(offered.size());
  int number = 0;
  for (const BasisArtifactPoint* point : offered) {
    ++number;
    turnOver(addCard(*artifact, *point, number, count), kTurnStep * static_cast<float>(number), number == count);
  }
}

Node* UpArtifactSorvaneTipMediator::addCard(const BasisArtifact& artifact, const BasisArtifactPoint& point, int number,
                                            int count) {
  constexpr float kPitch = 270;
  const Ref<Node> card = ui::copyOf(child("clone_card"), "card" + std::to_string(number));
  card->setPosition(kPitch * static_cast<float>(2 * number - count - 1) / 2, 0);
  child("main.cards")->addChild(card);

  const int level = point.getShowLevel();
  Node* face = card->child("face");
  face->child("icon")->addChild(
      IconFactory::createSorvanePointIcon(ArtifactParts::describePointIcon(artifact, point), {.hideLevel = true}));
  face->child("new")->setVisible(level == 0);
  face->setText("txt_name", point.getName());
  face->setText("txt_level", Strings::get("Artifact_Text79", {{"num1", level + 1}, {"num2", point.getMaxLevel()}}));
  face->setText("txt_gain", ArtifactParts::describeEffect(point.getAttrEffectIdByStage(), level + 1));
  ui::onTap(*this, card.get(), [this, id = point.getId()] { choose(id); });
  return card.get();
}

void UpArtifactSorvaneTipMediator::turnOver(Node* card, float delay, bool isLast) {
  constexpr float kHalfTurn = 0.1f;
  Node* face = card->child("face");
  face->setScale(0, 1);
  card->child("back")->runAction(act::sequence({act::delay(delay), act::scaleTo(kHalfTurn, 0, 1), act::hide()}));
  act::List steps = {act::delay(delay + kHalfTurn), act::scaleTo(kHalfTurn, 1, 1)};
  if (isLast) steps.push_back(act::call(bind(&UpArtifactSorvaneTipMediator::onCardsShown)));
  face->runAction(act::sequence(steps));
}

void UpArtifactSorvaneTipMediator::onCardsShown() {
  _areCardsShown = true;
  setClickEnv(*this, "artifact.choosepanel", child("main.cards.card1"));
  notifyWaiting(*this, "artifact_choose_show_end");
}

void UpArtifactSorvaneTipMediator::choose(const std::string& pointId) {
  if (!_areCardsShown || isClosing()) return;
  qelAudio::play("Se_Click_Pick_Card");
  _artifactSystem->requestUpArtifactPoint(_artifactId, pointId, whileAlive([this] { close(); }));
}

void UpArtifactSorvaneTipMediator::close(const Value& data) {
  if (!isClosing()) notifyWaiting(*this, "exit_choose_view");
  QelPopupViewMediator::close(data);
}
