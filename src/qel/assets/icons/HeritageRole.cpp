/*
 * Builds the plate, plus and name once and replaces the hero's figure at each refresh. The
 * `slotId` leads to the hero for whom the slot is meant, so the name shows even without a
 * `heroId`, which decides only between colour and grey. `runEnterAnim` needs the full refresh
 * first, since it fades in the figure made there.
 */
#include "qel/assets/icons/HeritageRole.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr Size kSize{140, 220};
constexpr Vec2 kFeet{70, 10};

template <class T>
T* add(Node& parent, const Ref<T>& child, Vec2 position) {
  child->setPosition(position);
  parent.addChild(child);
  return child.get();
}

}  // namespace

const Value& HeritageRole::findHeroOfSlot(std::string_view slotId) {
  return ConfigReader::getRecordById("HeroBase",
                                     ConfigReader::getDataByNameIdAndKey("HeritageSlot", slotId, "HeroId").asText());
}

HeritageRole::HeritageRole() : BaseIconWidget(kSize) {
  _plate = add(*this, make<Image>("asset/ui/common/img_common_chassis.png"), kFeet);
  _plus = add(*this, make<Image>("asset/ui/common/img_common_plus.png"), {kSize.width / 2, kSize.height / 2});
  _name = add(*this, make<Text>("", 20), {kSize.width / 2, -24});
  // Figures are added later, at each refresh, so the plus needs a higher order to stay above them.
  _plus->setZOrder(1);
  _plus->setVisible(false);
  GameStyle::setQualityTextEffect(_name);
}

void HeritageRole::refresh(const Value& slot, const IconStyle& style) {
  BaseIconWidget::refresh(slot, style);
  // The old figure must leave the node before `_figure` is replaced, or both would stand there.
  if (_figure) _figure->removeFromParent();
  const Value& hero = findHeroOfSlot(slot["slotId"].asText());
  _figure = RoleFactory::createRoleBehavioralAnim(hero["BattleModel"].text());
  if (_figure) add(*this, _figure, kFeet)->setGray(!slot["heroId"]);
  _name->setString(hero ? Strings::get(hero["Name"].text()) : "");
  refreshBottomPic(slot);
}

void HeritageRole::refreshBottomPic(const Value& slot) { _plate->setGray(!slot["heroId"]); }

void HeritageRole::runEnterAnim(const Value& slot) {
  refresh(slot);
  if (!_figure) return;
  _figure->setOpacity(0);
  _figure->runAction(act::fadeIn(0.3f));
}

void HeritageRole::runAddAnim(bool isShown) {
  // Stopping first keeps repeated calls from running two pulses at once, and the scale undoes the
  // size at which the last one ended.
  _plus->stopAllActions();
  _plus->setScale(1);
  _plus->setVisible(isShown);
  if (isShown) _plus->runAction(act::repeatForever(ScaleAction(_plus)));
}
