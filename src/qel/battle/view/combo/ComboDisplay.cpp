#include "qel/battle/view/combo/ComboDisplay.h"

#include <algorithm>

#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/combo/ComboEffectWidget.h"
#include "qel/battle/view/combo/ComboProgressBar.h"
#include "qel/battle/view/combo/ComboWords.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/utils/qelAudio.h"

namespace {

struct GradeSound {
  std::string_view grade, sound;
};
constexpr GradeSound kGradeSounds[] = {
    {"bad", "Se_Combo_Bad"},
    {"good", "Se_Combo_Normal"},
    {"great", "Se_Combo_Perfect_1"},
    {"perfect1", "Se_Combo_Perfect_1"},
    {"perfect2", "Se_Combo_Perfect_2"},
    {"perfect3", "Se_Combo_Perfect_3"},
    {"perfect4", "Se_Combo_Perfect_4"},
    {"perfect5", "Se_Combo_Perfect_5"},
};

}  // namespace

ComboDisplay::ComboDisplay(Node* words, BattleViewContext* context)
    : BaseWidget(words),
      _context(context),
      _ring(make<ComboProgressBar>(context)),
      _grade(make<ComboGradeWidget>(context)),
      _banner(autoManageObject(make<ComboEffectSuccWidget>(child("banner"), context))) {
  auto* ground = context->get<BattleGroundLayer>();
  ground->addEffect(_ring, {});
  ground->addEffect(_grade, {});
  context->setPiece(_ring.get());
  const Ref<Node> rivalsEffects = child("combo_effects")->clone();
  rivalsEffects->setPosition(0, 0);
  child("rivals_effects")->addChild(rivalsEffects);
  _mine = createCount("combo", Ref<Node>(child("combo_effects")), true);
  _rivals = createCount("rivals_combo", rivalsEffects, false);
}

ComboDisplay::Count ComboDisplay::createCount(std::string_view numberPlace, const Ref<Node>& effects, bool isMine) {
  const Count side{make<ComboNumWidget>(_context, isMine),
                   autoManageObject(make<ComboEffectWidget>(effects.get(), _context))};
  child(numberPlace)->addChild(side.number);
  return side;
}

void ComboDisplay::aimAt(BattleRole* target) {
  _ring->bindActor(target);
  if (target) _grade->bindActor(target);
}

void ComboDisplay::step(const ComboRecord& record, BattleRole* target, bool canGoOn) {
  constexpr double kSecondsPerMs = 0.001;
  if (record.cd && canGoOn) {
    _ring->bindActor(target);
    _ring->reset(*record.cd * kSecondsPerMs, *record.cd * kSecondsPerMs, record.n.value_or(0));
  } else if (record.cd) {
    _ring->setVisible(false);
  }
  if (!record.grade.empty()) showGrade(record.grade);
  count(_mine, record);
}

// Hides the word of the player's combo effect, which would stand where the rival's combo is counted.
void ComboDisplay::stepRivals(const ComboRecord& record) {
  _mine.effects->getEffectNode()->setVisible(false);
  count(_rivals, record);
}

void ComboDisplay::count(const Count& side, const ComboRecord& record) {
  if (record.hurtrate && (record.n || !record.grade.empty()))
    side.number->reset(record.n.value_or(0), *record.hurtrate, record.grade);
  else if (record.hurtrate)
    side.number->updateHurtRate(*record.hurtrate);
  if (record.feature.isNothing()) return;
  side.effects->addComboNode(record.feature);
  side.effects->getFeatureList()->setVisible(true);
}

void ComboDisplay::clear(const Count& side) {
  side.number->hide();
  side.effects->clearFeatureList();
}

void ComboDisplay::showGrade(const std::string& grade) {
  std::string key = grade;
  if (grade == "perfect")
    key += static_cast<char>('0' + std::min(5, ++_successivePerfects));
  else
    _successivePerfects = 0;
  for (const GradeSound& entry : kGradeSounds)
    if (entry.grade == key) qelAudio::play(entry.sound);
  _grade->setGrade(grade);
}

void ComboDisplay::end() {
  _ring->stop();
  clear(_mine);
}

void ComboDisplay::showEffect(const ComboEffectRecord& record) {
  _mine.effects->setEffect(record);
  const bool isNew = _context->getBattleDelegate()->onComboEffect(*_context->get<BattleMainMediator>(), record.ruleId);
  if (isNew) _banner->setEffect(&record);
}

void ComboDisplay::advance(float seconds) { _ring->advance(seconds); }
