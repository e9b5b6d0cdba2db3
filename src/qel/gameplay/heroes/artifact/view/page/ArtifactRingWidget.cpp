#include "qel/gameplay/heroes/artifact/view/page/ArtifactRingWidget.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/TextFloatWidget.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/rules/effects/Effects.h"

namespace {

IconWidget* putIconInto(Node* slot, const Ref<IconWidget>& icon) {
  icon->setPosition(slot->getWidth() / 2, slot->getHeight() / 2);
  icon->setScale(slot->getWidth() / icon->getWidth());
  slot->addChild(icon);
  return icon.get();
}

std::vector<AttrEffect> listPointAttributes(const BasisArtifactPoint& point, int level) {
  const auto effect = AttrEffectFormula::getAttrMapByEffectId(point.getAttrEffectIdByStage(), level);
  return effect && level > 0 ? effect->attrList : std::vector<AttrEffect>();
}

}  // namespace

ArtifactRingWidget::~ArtifactRingWidget() = default;

void ArtifactRingWidget::userInject() {
  while (Node* node = getView()->getChildByName("slot" + std::to_string(_slots.size() + 1))) {
    node->setTouchEnabled(true);
    node->addTouchEventListener(whileAlive([this, index = _slots.size()](Node* slot, TouchEventType type) {
      _options.onTouch(slot, _slots[index].point.get(), type);
    }));
    _slots.push_back({node});
  }
  const Ref<Node> gains = TextFloatWidget::createWidgetNode();
  getView()->addChild(gains, 2);
  _gains = bindWidget<TextFloatWidget>(gains.get(), {.speed = 1});
}

void ArtifactRingWidget::refreshPointListPanel(const BasisArtifact& artifact, bool isAnimated) {
  const auto* special = dynamic_cast<const ArtifactSorvane*>(&artifact);
  child<Image>("keepsake")->setPicture(artifact.getKeepsakePath());
  int number = 0;
  for (Slot& slot : _slots) {
    ++number;
    slot.point = Ref<BasisArtifactPoint>(special ? artifact.getPointById(special->getUnLockPoint(number))
                                                 : artifact.getPointByIndex(number));
    if (slot.icon) slot.icon->setVisible(!slot.point.empty());
    if (slot.emptyIcon) slot.emptyIcon->setVisible(slot.point.empty());
    slot.point ? showPoint(slot, artifact, isAnimated) : showEmpty(slot);
  }
}

void ArtifactRingWidget::showPoint(Slot& slot, const BasisArtifact& artifact, bool isAnimated) {
  const Value data = ArtifactParts::describePointIcon(artifact, *slot.point);
  const bool isSpecial = artifact.getArtiType() == ArtifactType::kSorvane;
  if (slot.icon)
    slot.icon->refresh(data);
  else
    slot.icon = putIconInto(
        slot.node, isSpecial ? IconFactory::createSorvanePointIcon(data) : IconFactory::createArtifactPointIcon(data));
  if (isAnimated && slot.shownLevel < slot.point->getShowLevel())
    ArtifactParts::playOnce(getView(), "pointUp_shenqi", slot.node->getPosition());
  slot.shownLevel = slot.point->getShowLevel();
}

void ArtifactRingWidget::showEmpty(Slot& slot) {
  if (!slot.emptyIcon) slot.emptyIcon = putIconInto(slot.node, IconFactory::createEmptySorvanePointIcon());
  slot.shownLevel = -1;
}

void ArtifactRingWidget::select(const std::string& pointId) {
  _selectedId = pointId;
  refreshSelectImg();
}

void ArtifactRingWidget::refreshClickPointId() {
  const auto filled = std::ranges::find_if(_slots, [](const Slot& slot) { return !slot.point.empty(); });
  select(filled == _slots.end() ? "" : filled->point->getId());
}

void ArtifactRingWidget::refreshSelectImg() {
  const auto marked = std::ranges::find_if(
      _slots, [this](const Slot& slot) { return slot.point && slot.point->getId() == _selectedId; });
  child("mark")->setVisible(marked != _slots.end());
  if (marked != _slots.end()) child("mark")->setPosition(marked->node->getPosition());
}

void ArtifactRingWidget::showGains(const BasisArtifactPoint& point) {
  const int level = std::max(1, point.getShowLevel());
  const std::vector<AttrEffect> now = listPointAttributes(point, level), before = listPointAttributes(point, level - 1);
  std::vector<TextFloatWidget::Line> lines;
  for (size_t i = 0; i < now.size(); ++i)
    if (const double gain = now[i].attrNum - (i < before.size() ? before[i].attrNum : 0); gain > 0)
      lines.push_back({HeroAttrTypeConfig::getAttName(now[i].attrType),
                       " +" + HeroAttrTypeConfig::changePercentAttrNumStr(now[i].attrType, gain, true)});
  const Vec2 place = child("mark")->getPosition();
  _gains->posite(place.x, place.y + 20);
  _gains->createAttrNodes(lines);
}
