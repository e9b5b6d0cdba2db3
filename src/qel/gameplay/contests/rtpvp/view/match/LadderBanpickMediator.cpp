/*
 * Runs the alternating hero picks of a ladder match. The model says who picks and which heroes are
 * gone; the screen only draws it, and refresh() can be called again at any time after fillPool()
 * has made the cells. A tap goes to the controller, and the pool changes only when the event for a
 * chosen hero comes back, which also starts the next turn's countdown. _hasPicked links taps and
 * the countdown, so that a turn sends one pick at most.
 */
#include "qel/gameplay/contests/rtpvp/view/match/LadderBanpickMediator.h"

#include <cmath>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr size_t kPoolColumns = 5;
constexpr int kUrgentSeconds = 5;
constexpr float kDealSeconds = 0.025f;

Color getSideColor(bool isOwn) { return Color::hex(isOwn ? 0x4aa8ff : 0xff5a4a); }

}  // namespace

void LadderBanpickMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  child<Image>("bg")->setPicture(LadderMatchSystem::getMapInfo().path);
  _model = Ref<LadderBanpick>(_ladderController->getModel());
  // Without a model only the background is set. No listener, button or timer is made, so the
  // methods below that read _model aren't reached from them.
  if (!_model) return;
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  LadderLook::showPlayer(child("main.own"), season.getOwnInfo());
  LadderLook::showPlayer(child("main.rival"), season.getRivalInfo());
  ui::onTap(*this, child("main.btn_surrender"), [this] { onClickBack(); });
  mapEventListener(EVT_LADDER_HERO_CHOSEN, &LadderBanpickMediator::onHeroChosen);
  fillPool();
  refresh();
  // The order matters: refresh() marks the cells that fillPool() has added, and beginTurn() sets
  // the time that the timer below counts down.
  beginTurn();
  _timer =
      LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double seconds) { tick(seconds); }), 0.1);
}

void LadderBanpickMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  coverWindow(child("shade"));
}

void LadderBanpickMediator::onDispose() {
  cancelDelayCall(_timer);
  QelAreaViewMediator::onDispose();
}

bool LadderBanpickMediator::isOwnTurn() const {
  return _model->getPickTurn() == _ladderController->getService()->fetchRid();
}

void LadderBanpickMediator::fillPool() {
  Node *pool = child("main.pool"), *model = child("clone_hero");
  for (size_t i = 0; i < _model->getHeroes().size(); ++i) {
    const std::string& heroId = _model->getHeroes()[i];
    const Value& hero = ConfigReader::requireRecordById("RTPKHeroBase", heroId);
    // The cell bears the hero's id as its name. refresh() reads that name to ask the model who has
    // picked the hero.
    Ref<Node> cell = ui::copyOf(model, heroId);
    // Cells fill rows from the left, starting at the top, and the half puts each position at a
    // cell's centre. Hero 7 is in column 2 of row 1: x is 2.5 cell widths, y is the pool's height
    // less 1.5 cell heights.
    cell->setPosition(model->getWidth() * (float(i % kPoolColumns) + 0.5f),
                      pool->getHeight() - model->getHeight() * (float(i / kPoolColumns) + 0.5f));
    // Each head costs some milliseconds when it is first drawn, so they are dealt one by one.
    const Ref<Node> icon = LadderLook::createPickIcon(heroId);
    icon->setVisible(false);
    // The wait grows with the index, so hero 20 appears after 0.5 seconds.
    icon->runAction(act::sequence({act::delay(kDealSeconds * float(i)), act::show()}));
    ui::putInto(cell->child("face.icon"), icon, 0.86f);
    const Value& sect = ConfigReader::requireRecordById("HeroBase", heroId)["SectType"];
    cell->child<Image>("face.sect")->setPicture(GameStyle::getAutoChessSectIconPic(sect.text()));
    cell->setText("face.txt_name", Strings::get(hero["HeroName"].text()));
    ui::onTap(*this, cell.get(), [this, heroId] { onClickHero(heroId); });
    pool->addChild(cell);
  }
}

void LadderBanpickMediator::refresh() {
  const std::string& ownId = _ladderController->getService()->fetchRid();
  for (const Ref<Node>& cell : child("main.pool")->getChildren()) {
    // An empty picker means that the hero is still free.
    const std::string picker = _model->findPicker(cell->getName());
    cell->child("face")->setGray(!picker.empty());
    cell->child("taken")->setVisible(!picker.empty());
    cell->child("taken")->setColor(getSideColor(picker == ownId));
  }
  showPicks(child("main.own"), ownId);
  showPicks(child("main.rival"), _ladderMatchSystem->getLadderSeason()->getRivalInfo().rid);
  // The model names nobody as the next to pick once all picks are made.
  const bool isOver = _model->getPickTurn().empty();
  setText("main.txt_turn", Strings::get(isOver ? "RTPK_PicksOver" : isOwnTurn() ? "RTPK_OwnTurn" : "RTPK_RivalTurn"));
  child<Text>("main.txt_turn")->setTextColor(Color::hex(isOwnTurn() ? 0xffd45c : 0xc8d6f2));
  child("main.txt_seconds")->setVisible(!isOver);
}

void LadderBanpickMediator::showPicks(Node* side, const std::string& rid) {
  side->child("turn")->setVisible(_model->getPickTurn() == rid);
  const LadderBanpick::Heroes picks = _model->getPicksOf(rid);
  for (size_t i = 0; i < picks.size(); ++i) {
    Node* seat = side->child("picks." + std::to_string(i + 1));
    // Seats are numbered from 1. An icon is named after its hero, so a pick that is already seated
    // is left alone and only a new one plays the animation, shrinking from 1.2 to 0.86.
    if (!seat || seat->getChildByName(picks[i])) continue;
    const Ref<Node> icon = LadderLook::createPickIcon(picks[i]);
    icon->setName(picks[i]);
    ui::putInto(seat, icon, 1.2f);
    icon->runAction(act::easeBackOut(act::scaleTo(0.2f, 0.86f)));
  }
}

// ---- Turns

void LadderBanpickMediator::beginTurn() {
  _hasPicked = false;
  _secondsLeft = LadderProtocol::kPickSeconds;
  // A tick of zero seconds draws the full time at once instead of at the timer's next run.
  tick(0);
}

void LadderBanpickMediator::tick(double seconds) {
  _secondsLeft = std::max(0.0, _secondsLeft - seconds);
  // Rounding up keeps 1 on the screen until the time has really run out. With 4.3 seconds left it
  // shows 5, which is already drawn in the urgent colour.
  const int shown = static_cast<int>(std::ceil(_secondsLeft));
  setText("main.txt_seconds", std::to_string(shown));
  child("main.txt_seconds")->setColor(Color::hex(shown <= kUrgentSeconds ? 0xff6a5a : 0xffffff));
  // _hasPicked is set last in this chain, so it changes only when the time is up and the
  // controller leads. Later ticks at zero then send nothing more.
  if (shown == 0 && _ladderController->isLeading() && !std::exchange(_hasPicked, true)) _ladderController->mockClick();
}

void LadderBanpickMediator::onHeroChosen(const Event& event) {
  refresh();
  beginTurn();
  if (event.getData().has("heroId")) return void(qelAudio::play("Se_Click_Pick_Card"));
  // An event without a hero comes when the game has connected again, also after a restart. Part of the turn may have
  // passed, so the server is asked.
  _ladderController->requestPickTime(onSuccess([this](const Value& data) {
    // The smaller value wins, so the answer can shorten the countdown but never lengthen it. If 8
    // seconds have passed, at most kPickSeconds less 8 remain; a negative rest becomes 0 at the
    // next tick.
    _secondsLeft = std::min(_secondsLeft, LadderProtocol::kPickSeconds - data["passTime"].asNumber());
  }));
}

void LadderBanpickMediator::onClickHero(const std::string& heroId) {
  if (!_ladderController->isLeading()) return;
  if (!_model->findPicker(heroId).empty()) return ui::toast(*this, "RTPK_HeroTaken");
  if (!isOwnTurn()) return ui::toast(*this, "RTPK_NotOwnTurn");
  // A second tap before the server's answer is dropped. beginTurn() clears the flag when the
  // choice arrives.
  if (!std::exchange(_hasPicked, true)) _ladderController->onClickHero(heroId);
}

void LadderBanpickMediator::onClickBack() {
  // Outside a match there is nothing to surrender, so the screen closes without a question.
  if (!_ladderMatchSystem->isEnterPvp()) return dismiss();
  if (!_ladderController->isLeading()) return;
  ui::ask(*this, {"Tower_Text48", Strings::get("RTPK_UI_60")}, [this] { _controller->leave(); });
}
