#include "qel/gameplay/heroes/artifact/view/page/ArtifactPointInfoMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/ArtifactEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/artifact/view/page/ArtifactRingWidget.h"
#include "qel/utils/qelAudio.h"

void ArtifactPointInfoMediator::setUpView() {
  static constexpr ButtonHandler<ArtifactPointInfoMediator> kBtnHandlers[] = {
      {"main.extras.btn_reset", &ArtifactPointInfoMediator::onClickReset},
  };
  ArtifactPointPage::setUpView();
  mapButtonHandlers(kBtnHandlers);
  mapEventListener(EVT_ARTIFACTSOUL_SUCC, &ArtifactPointInfoMediator::onSoulChanged);
}

void ArtifactPointInfoMediator::refreshView(const std::string& artifactId) {
  ArtifactPointPage::refreshView(artifactId);
  selectOpenPoint();
  showSouls();
}

void ArtifactPointInfoMediator::refreshByUpArtifact() {
  ArtifactPointPage::refreshByUpArtifact();
  dispatch(ViewEvent(EVT_SHOW_POPUP, "UpArtifactResultView", {.maskOpacity = 235}, _artifact->getId()));
}

void ArtifactPointInfoMediator::refreshByRsetArtifact() {
  ArtifactPointPage::refreshByRsetArtifact();
  showSelected();
}

void ArtifactPointInfoMediator::refreshByUpArtifactPoint(const std::string& artifactId, const std::string& pointId) {
  ArtifactPointPage::refreshByUpArtifactPoint(artifactId, pointId);
  selectOpenPoint();
}

// ---- points

void ArtifactPointInfoMediator::selectOpenPoint() {
  for (const auto& point : _artifact->getPointArray()) {
    const std::string& selected = _ring->getSelectedPointId();
    if (selected.empty() || (_artifact->isPointAtTop(selected) && !_artifact->isPointAtTop(point->getId())))
      _ring->select(point->getId());
  }
  showSelected();
}

void ArtifactPointInfoMediator::showSelected() {
  const BasisArtifactPoint* point = _artifact->getPointById(_ring->getSelectedPointId());
  child("main.extras.btn_reset")->setGray(!_artifact->canRset());
  if (!point) return;
  setText("main.extras.selected.txt_name", point->getName());
  setText("main.extras.selected.txt_effect",
          ArtifactParts::describeEffect(point->getAttrEffectIdByStage(), std::max(1, point->getShowLevel())));
}

void ArtifactPointInfoMediator::onTouchSlot(Node*, const BasisArtifactPoint* point, TouchEventType type) {
  constexpr float kHoldSeconds = 0.4f;
  if (!point || type == TouchEventType::kMoved) return;
  child("main")->stopAllActions();
  if (type == TouchEventType::kEnded) dispatch(Event(EVT_CLOSEARTIFACTTIP_SUCC));
  if (type != TouchEventType::kBegan) return;
  qelAudio::play("Se_Click_Common_Selected");
  _ring->select(point->getId());
  showSelected();
  const Value data = ArtifactParts::nameArtifact(_artifact->getId()).set("pointId", point->getId());
  const auto openTip = whileAlive([this, data] { dispatch(PopupEvent("ArtifactPointInfoTipView", data, {}, 90)); });
  child("main")->runAction(act::sequence({act::delay(kHoldSeconds), act::call(openTip)}));
}

std::string ArtifactPointInfoMediator::getRaiseCaption() const { return Strings::get("Artifact_RaisePoint"); }

void ArtifactPointInfoMediator::raisePoint() {
  const std::string pointId = _ring->getSelectedPointId();
  if (_artifact->isPointAtTop(pointId)) return ui::toast(*this, "Artifact_PointAtTop");
  qelAudio::play("Se_Effect_Common_Levelup");
  _artifactSystem->requestUpArtifactPoint(_artifact->getId(), pointId);
}

void ArtifactPointInfoMediator::onClickReset() {
  if (!_artifact->canRset()) return ui::toast(*this, "Artifact_NoReset");
  ArtifactParts::askToPay(*this, "Artifact_Reset", "Artifact_ResetQuestion",
                          ConfigReader::getConfigValue("Arti_ResetCost").asInt(),
                          [this] { _artifactSystem->requestRsetArtifact(_artifact->getId()); });
}

// ---- souls

void ArtifactPointInfoMediator::showSouls() {
  for (const ArtifactSoul& soul : _artifact->getSoulSlotArray()) {
    Node* place = child("main.extras.souls.soul" + std::to_string(soul.getPosition()));
    const ArtifactSoulLockState state = soul.getLockState();
    place->child<Image>("flame")->setPicture(soul.getIcon());
    place->child("flame")->setGray(state != ArtifactSoulLockState::kUnlock);
    place->child("glow")->setVisible(state == ArtifactSoulLockState::kUnlock);
    place->child("lock")->setVisible(state == ArtifactSoulLockState::kLock);
    place->child("plus")->setVisible(state == ArtifactSoulLockState::kCanUnlock);
    ui::onTap(*this, place, [this, id = soul.getId()] { onClickSoul(*_artifact->getSoulSlotById(id)); });
  }
}

void ArtifactPointInfoMediator::onSoulChanged() {
  showSouls();
  showCombatChange();
}

void ArtifactPointInfoMediator::onClickSoul(const ArtifactSoul& soul) {
  const Value words =
      Value::map({{"name", soul.getName()}, {"effect", ArtifactParts::describeEffect(soul.getEffectId())}});
  const bool isLit = soul.getLockState() == ArtifactSoulLockState::kUnlock;
  if (soul.getLockState() == ArtifactSoulLockState::kLock) return ui::toast(*this, "Artifact_SoulLocked", words);
  ui::ask(
      *this,
      {"Artifact_Soul", isLit ? Strings::get("Artifact_SoulPutOut", words) : Strings::get("Artifact_SoulLight", words)},
      [this, isLit, id = soul.getId()] {
        if (isLit) return _artifactSystem->requestRsetSoul(_artifact->getId(), id);
        _artifactSystem->requestUnlockSoul(_artifact->getId(), id);
      });
}
