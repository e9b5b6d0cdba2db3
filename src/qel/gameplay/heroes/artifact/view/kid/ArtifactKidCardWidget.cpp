#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidCardWidget.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactLook.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKid.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

ArtifactKidCardWidget::ArtifactKidCardWidget(Node* node, Options options)
    : KidPieceHolder(node), _options(std::move(options)) {}

ArtifactKidCardWidget::~ArtifactKidCardWidget() = default;

Ref<Node> ArtifactKidCardWidget::createWidgetNode() { return Layouts::load("asset/ui/artifactKidCardWidget.csb"); }

void ArtifactKidCardWidget::userInject() {
  static constexpr ButtonHandler<ArtifactKidCardWidget> kBtnHandlers[] = {
      {"btn_skill", &ArtifactKidCardWidget::onTouchSkill},
  };
  mapButtonHandlers(kBtnHandlers);
  ui::onTap(*this, getView(), [this] { _options.onClick(_kid->getUid()); });
  ArtifactLook::setKidGradeTextEffect(child<Text>("grade.txt_grade"));
  ArtifactLook::setKidCollegeTextEffect(getCollegeLabel());
}

Text* ArtifactKidCardWidget::getCollegeLabel() { return child<Text>("txt_college"); }

void ArtifactKidCardWidget::setupData(const Ref<ArtifactKid>& kid, std::string_view selTag) {
  _kid = kid;
  refreshView();
  setSelected(selTag);
}

void ArtifactKidCardWidget::setSelected(std::string_view selTag) {
  child("selected")->setVisible(_kid && _kid->getUid() == selTag);
}

void ArtifactKidCardWidget::refreshView() {
  const bool isBoy = _kid->getSex() == ArtifactKidSex::kBoy;
  if (!_role) {
    _role = place<ArtifactKidRoleWidget>(child("figure"));
    _role->getView()->setScale(1.65f);
    _namePlate = place<ArtifactKidNameWidget>(child("name"));
  }
  _role->getView()->setPosition(child("figure")->getWidth() / 2, isBoy ? -60 : -40);
  _role->setupData(_kid->getSex(), _kid->getAppearanceId());
  _namePlate->setupData(_kid->getSex(), _kid->getName());
  child<Image>("ground")->setPicture(StringFormat("img_artifact_kid_card_{}.png", _kid->getRarity()));
  child<Image>("img_rarity")->setPicture(GameStyle::getKidRarePicName(_kid->getRarity()));
  setText("grade.txt_grade", _kid->getGrade());
  setText("txt_college", _kid->getCollegeStr());
  child("target")->removeAllChildren();
  GameStyle::addToCenterWithAutoScale(child("target"), GameStyle::createSkillEffectTargetPic(_kid->getTarget()));
  child("special")->setVisible(bool(_kid->getGraduateSkill()));
  child("txt_no_special")->setVisible(!_kid->getGraduateSkill());
  showMarks();
}

// The card of another player's kid names that player. The card of an own kid tells its level, wish or partner.
void ArtifactKidCardWidget::showMarks() {
  const bool isOwn = _kid->getNickName().empty();
  std::string line = Strings::get("Kid_SuccessMarriage_OppositePlayerName", {{"playerName", _kid->getNickName()}});
  if (isOwn) line = Strings::get("Artifact_Text79", {{"num1", _kid->getLevel()}, {"num2", _kid->getMaxLevel()}});
  if (isOwn && _kid->isPublishing()) line = Strings::get("Kid_Looking");
  if (const ArtifactKid* lover = _kid->getLover()) line = Strings::get("Kid_DuoWith", {{"name", lover->getName()}});
  setText("txt_senior", line);
  child("red_point")->setVisible(_kid->hasRedPoint(GameServerAgent::remoteTimestamp()));
}

void ArtifactKidCardWidget::onTouchSkill(Node*, TouchEventType type) {
  if (type == TouchEventType::kBegan) fillSkillPanel();
  Hint::showWhileHeld(*child("skills"), type);
}

void ArtifactKidCardWidget::fillSkillPanel() {
  constexpr float kHeading = 48;
  Node *panel = child("skills"), *lines = child("skills.lines");
  lines->removeAllChildren();
  for (const KidRules::Skill& skill : {_kid->getInnateSkill(), _kid->getGraduateSkill()})
    if (skill) KidLines::add(lines, skill, true, false);
  const float height = GameStyle::getNodeVisibleRect(lines).height;
  lines->setPosition(lines->getPosition().x, height + 10);
  GameStyle::setContentHeight(panel->child("bg"), height + kHeading);
  panel->setText("txt_target", ArtifactParts::getRangeText(_kid->getTarget()));
  panel->child("txt_target")->setPosition(panel->child("txt_target")->getPosition().x, height + kHeading / 2 + 2);
}
