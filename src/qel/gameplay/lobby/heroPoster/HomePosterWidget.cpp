#include "qel/gameplay/lobby/heroPoster/HomePosterWidget.h"

#include "engine/anim/Skeleton.h"
#include "engine/stage/Scheduler.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterEvents.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterSystem.h"
#include "qel/utils/qelAudio.h"

void HomePosterWidget::userInject() {
  ui::onTap(*this, child("body"), [this] { sayNextLine(); });
  ui::onTap(*this, child("btn_choose"), [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "heroPosterView")); });
  mapEventListener(EVT_SETNEWPOSTER_SUCC, &HomePosterWidget::refreshView);
  refreshView();
  if (_posterSystem->checkFirstGetHome(true)) greet();
}

void HomePosterWidget::refreshView() {
  const std::string modelId = _posterSystem->getCurrentBattleModel();
  if (std::exchange(_modelId, modelId) == modelId) return;
  _lastLine = 0;
  child("bubble")->setVisible(false);
  child("figure")->removeAllChildren();
  const Ref<RoleFigure> hero = RoleFactory::createRoleBehavioralAnim(modelId);
  if (!hero) return;
  // Every third frame is enough for a hero who only breathes on a screen that may stay open for long.
  hero->getAnim()->setFramesShown(3);
  const auto [place, scale] = _posterSystem->getCurrentHeroPosAndScale(true);
  hero->setPosition(place);
  hero->setScale(scale);
  child("figure")->addChild(hero);
}

void HomePosterWidget::greet() {
  const std::string timed = HeroPosterSystem::checkTimeInSpace(_posterSystem->getCurrentHeroID());
  timed.empty() ? sayNextLine() : say(timed, timed);
}

void HomePosterWidget::sayNextLine() {
  const int count = _posterSystem->getCurrentHeroWordsCount();
  if (count == 0) return;
  _lastLine = _lastLine % count + 1;
  say(_posterSystem->getCurrentHeroWords(_lastLine), _posterSystem->getCurrentHeroCv(_lastLine));
}

void HomePosterWidget::say(const std::string& wordsKey, const std::string& voice) {
  constexpr int kShownMs = 4000;
  qelAudio::play(voice);
  Node* bubble = child("bubble");
  bubble->setText("txt", Strings::get(wordsKey));
  bubble->setVisible(true);
  delayCallByTime(kShownMs, whileAlive([this, said = ++_linesSaid] {
                    if (said == _linesSaid) child("bubble")->setVisible(false);
                  }));
}
