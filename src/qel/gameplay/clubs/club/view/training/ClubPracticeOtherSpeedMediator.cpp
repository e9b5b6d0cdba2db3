#include "qel/gameplay/clubs/club/view/training/ClubPracticeOtherSpeedMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/club/view/training/ClubSpotLook.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int kPressedFrame = 4;

Clip* findOrMakeBoostClip(Node* place) {
  if (auto* clip = place->child<Clip>("clip")) return clip;
  const Ref<Clip> clip = Clip::create("button_clubtrain");
  clip->setName("clip");
  clip->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  clip->stopAt(1);
  clip->addFrameCallback(kPressedFrame, [raw = clip.get()] { raw->stop(); });
  clip->addEndCallback([raw = clip.get()] { raw->stop(); });
  place->addChild(clip);
  return clip.get();
}

}  // namespace

void ClubPracticeOtherSpeedMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _frame = bindFrame(Strings::get("Club_Entry_Training"), [this] {
    qelAudio::play("Se_Click_Close_2");
    close();
  });
  const Ref<Node> spot = Layouts::load(ClubSpotLook::kLayout);
  _cellWidth = spot->getWidth();
  _table = LuaTableView::placeOn(child("main.list"),
                                 {.cellNumFunc = whileAlive([this] { return _member.trainingHeroes.size(); }),
                                  .cellTemplate = spot,
                                  .fillCell = bind(&ClubPracticeOtherSpeedMediator::fillSpot),
                                  .didScroll = bind(&ClubPracticeOtherSpeedMediator::showArrows),
                                  .direction = ScrollDirection::kHorizontal});
  bindArrow("main.btn_left", 1);
  bindArrow("main.btn_right", -1);
  _member.rid = data["rid"].asText();
  mapEventListener(EVT_RESET_DONE, &ClubPracticeOtherSpeedMediator::requestMember);
  requestMember();
}

void ClubPracticeOtherSpeedMediator::requestMember() {
  _clubSystem->requestQueryPlayerTrainBoostInfo(
      _member.rid, whileAlive([this](const Value& answer) { showMember(answer["player"]); }));
}

void ClubPracticeOtherSpeedMediator::close(const Value& data) {
  if (!isClosing()) dispatch(Event(EVT_CLUBTRAIN_CLOSE_GIVEOTHER_SPEED));
  QelPopupViewMediator::close(data);
}

void ClubPracticeOtherSpeedMediator::showMember(const Value& info) {
  _member = {};
  _member.synchronize(info);
  _frame->setTitle(Strings::get("Club_Train_BoostTitle", {{"name", _member.nickname}}));
  showEmptyNote(child("main.list"), _member.trainingHeroes.empty() ? Strings::get("Club_Spot_NoHero") : "");
  _table->reloadData(true);
  showArrows();
}

void ClubPracticeOtherSpeedMediator::fillSpot(Node* cell, int index) {
  const ClubTrainSpot& spot = _member.trainingHeroes[static_cast<size_t>(index)];
  ClubSpotLook::showSpot(cell, spot);
  for (const char* ownPart : {"choose", "txt_tip", "empty.plus"}) cell->child(ownPart)->setVisible(false);
  Node* button = cell->child("busy.boost");
  Clip* clip = findOrMakeBoostClip(button);
  button->setVisible(true);
  button->setGray(judge(spot) != AddSpeedType::kNormal);
  button->setTouchEnabled(true);
  button->addTouchEventListener(whileAlive([=, this](Node*, TouchEventType type) { onTouchBoost(clip, type, index); }));
}

AddSpeedType ClubPracticeOtherSpeedMediator::judge(const ClubTrainSpot& spot) const {
  if (_clubSystem->getGivesLeft() == 0) return AddSpeedType::kNoTimes;
  if (_member.getReceivesLeft() == 0) return AddSpeedType::kNoReceiveTime;
  return spot.canAddExp ? AddSpeedType::kNormal : AddSpeedType::kNoBoostHero;
}

void ClubPracticeOtherSpeedMediator::onTouchBoost(Clip* button, TouchEventType type, int index) {
  const ClubTrainSpot& spot = _member.trainingHeroes[static_cast<size_t>(index)];
  const AddSpeedType verdict = judge(spot);
  if (verdict == AddSpeedType::kNormal && type != TouchEventType::kMoved)
    button->playFrom(type == TouchEventType::kBegan ? 1 : kPressedFrame + 1);
  if (type != TouchEventType::kEnded) return;
  switch (verdict) {
    case AddSpeedType::kNoTimes: return ui::toast(*this, "Club_Players_Cant_Be_Boost_Tip1");
    case AddSpeedType::kNoBoostHero: return ui::toast(*this, "Club_Players_Cant_Be_Boost_Tip3");
    case AddSpeedType::kNoReceiveTime: return ui::toast(*this, "Club_Players_Cant_Be_Boost_Tip4");
    case AddSpeedType::kNormal: break;
  }
  _clubSystem->requestClubTrainBoostPlayer(
      _member.rid, spot.id, whileAlive([this, index](const Value& answer) { onBoosted(answer, index); }));
}

void ClubPracticeOtherSpeedMediator::onBoosted(const Value& answer, int index) {
  showMember(answer["playerList"][0]);
  if (Node* cell = _table->cellAtIndex(index)) ClubSpotLook::playExpGain(cell);
  ClubSpotLook::tellOneBoost(*this, answer);
}

// ---- Paging

void ClubPracticeOtherSpeedMediator::bindArrow(std::string_view path, float direction) {
  Node* arrow = child(path);
  ClubLook::onTap(arrow, whileAlive([this, direction] { scrollBy(direction); }));
  arrow->runAction(act::repeatForever(act::sequence({act::moveBy(0.4f, {-2.5f, 0}), act::moveBy(0.6f, {2.5f, 0})})));
}

float ClubPracticeOtherSpeedMediator::getLastOffset() const {
  return std::min(0.f, _table->getWidth() - _cellWidth * static_cast<float>(_member.trainingHeroes.size()));
}

void ClubPracticeOtherSpeedMediator::showArrows() {
  if (!_table) return;
  const float offset = _table->getContentOffset().x;
  const bool hasPages = _member.trainingHeroes.size() >= kMoveCellCount;
  child("main.btn_left")->setVisible(hasPages && offset < 0);
  child("main.btn_right")->setVisible(hasPages && offset > getLastOffset());
}

void ClubPracticeOtherSpeedMediator::scrollBy(float direction) {
  constexpr float kSeconds = 0.3f;
  if (std::exchange(_isScrolling, true)) return;
  const float wanted = _table->getContentOffset().x + direction * kMoveCellCount * _cellWidth;
  _table->setContentOffset({std::clamp(wanted, getLastOffset(), 0.f), 0}, kSeconds);
  getView()->runAction(act::sequence({act::delay(kSeconds), act::call(whileAlive([this] { _isScrolling = false; }))}));
}
