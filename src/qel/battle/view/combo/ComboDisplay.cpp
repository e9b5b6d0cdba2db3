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
      _number(make<ComboNumWidget>(context)),
      _effects(autoManageObject(make<ComboEffectWidget>(child("combo_effects"), context))),
      _banner(autoManageObject(make<ComboEffectSuccWidget>(child("banner"), context))) {
  auto* ground = context->get<BattleGroundLayer>();
  ground->addEffect(_ring, {});
  ground->addEffect(_grade, {});
  child("combo")->addChild(_number);
  context->setPiece(_ring.get());
}

void ComboDisplay::aimAt(BattleRole* target) {
  _ring->bindActor(target);
  if (target) _grade->bindActor(target);
}

void ComboDisplay::step(const ComboRecord& record, BattleRole* target, bool canGoOn) {
  constexpr double kSecondsPerMs = 0.001;
  const int count = record.n.value_or(0);
  if (record.cd && canGoOn) {
    _ring->bindActor(target);
    _ring->reset(*record.cd * kSecondsPerMs, *record.cd * kSecondsPerMs, count);
  } else if (record.cd) {
    _ring->setVisible(false);
  }
  if (!record.grade.empty()) showGrade(record.grade);
  if (record.hurtrate && (record.n || !record.grade.empty()))
    _number->reset(count, *record.hurtrate, record.grade);
  else if (record.hurtrate)
    _number->updateHurtRate(*record.hurtrate);
  if (record.feature.isNothing()) return;
  _effects->addComboNode(record.feature);
  _effects->getFeatureList()->setVisible(true);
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
  _number->hide();
  _effects->clearFeatureList();
}

void ComboDisplay::showEffect(const ComboEffectRecord& record) {
  _effects->setEffect(record);
  const bool isNew = _context->getBattleDelegate()->onComboEffect(*_context->get<BattleMainMediator>(), record.ruleId);
  if (isNew) _banner->setEffect(&record);
}

void ComboDisplay::advance(float seconds) { _ring->advance(seconds); }
