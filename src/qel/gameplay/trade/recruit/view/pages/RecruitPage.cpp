#include "qel/gameplay/trade/recruit/view/pages/RecruitPage.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"
#include "qel/gameplay/trade/recruit/model/DrawnReward.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitHeroMainMediator.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr const char* kPagePanels[] = {"main", "topinfo_node", "bottom"};
constexpr int kPanelFadeTag = 1;

void slidePanelIn(Node* panel, float rise) {
  panel->setOpacity(0);
  panel->runAction(act::sequence({act::fadeIn(0.3f), act::easeSineOut(SlideInAction(panel, 0.3f, {0, rise}))}));
}

}  // namespace

void RecruitPage::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  setupView(nullptr, data["activityId"].asText(), false);
}

void RecruitPage::setupView(RecruitHeroMainMediator* host, const std::string& activityId, bool playTabAnim) {
  _host = WeakRef<RecruitHeroMainMediator>(host);
  if (build(activityId)) return createViewAnim(playTabAnim);
  for (const char* panel : kPagePanels) child(panel)->setVisible(false);
}

void RecruitPage::bindTopBar(std::vector<std::string> currencies) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("DrawCard_Name"),
                                             .currencyInfo = std::move(currencies),
                                             .onBack = bind(&RecruitPage::onClickBack)});
}

void RecruitPage::onClickBack() {
  if (_host)
    _host->dismiss();
  else
    dismiss();
}

void RecruitPage::createViewAnim(bool playTabAnim) {
  slidePanelIn(child("topinfo_node"), 100);
  slidePanelIn(child("bottom"), -200);
  child("main")->setOpacity(0);
  child("main")->runAction(act::fadeIn(0.3f));
  setTouchVisible(false);
  if (!_host) return;
  if (playTabAnim)
    _host->playTabEnterAnim();
  else
    _host->showTabs();
}

void RecruitPage::startCountdown(std::string_view labelPath, const std::string& activityId) {
  auto tick = [this, path = std::string(labelPath), activityId](float) {
    const int64_t leftMs = std::max<int64_t>(0, _activitySystem->getActivityRemainTime(activityId));
    setText(path, TimeUtil::formatTime(Strings::get("ActivityCommon_UI01"), leftMs / 1000));
    if (leftMs >= 1000) return;
    getView()->unschedule(_countdown);
    if (_host) _host->doActivityClose(activityId);
  };
  _countdown = getView()->schedule(whileAlive(tick), 1);
  tick(0);
}

void RecruitPage::setTouchVisible(bool isBlocking) { child("block")->setVisible(isBlocking); }
bool RecruitPage::isDrawing() const { return getView()->child("block")->isVisible(); }

// ---- A draw

void RecruitPage::requestEventDraw(const RecruitActivity& activity, const RecruitPool& pool) {
  if (!mayBeginDraw(*this)) return setTouchVisible(false);
  const Value params = Value::map(
      {{"doActivityType", RecruitCommand::kDraw}, {"drawCardType", *activity.getRecruitTypeByPoolId(pool.getId())}});
  _activitySystem->requestDoActivity(activity.getId(), params, {},
                                     whileAlive([this](const Response&) { setTouchVisible(false); }));
}

bool RecruitPage::isOwnDraw(const Event& event, const RecruitActivity& activity) const {
  const Value& param = event.getData()["param"];
  return isDrawing() && param["activityId"] == activity.getId() && param["doActivityType"] == RecruitCommand::kDraw;
}

void RecruitPage::showEventDraw(const Event& event) {
  const Value& param = event.getData()["param"];
  showDraw("recruitHeroDiamondResultView", Value::map({{"drawCardType", param["drawCardType"]},
                                                       {"activityId", param["activityId"]},
                                                       {"rewards", event.getData()["response"]["data"]["rewards"]}}));
}

void RecruitPage::showDraw(std::string_view viewName, Value data, float speed) {
  setTouchVisible(true);
  if (_host) _host->enableTabsTouch(false);
  const int quality = DrawnReward::getBestQuality(data["rewards"]);
  createRecruitAnim(quality, [this, name = std::string(viewName), data] {
    dispatch(ViewEvent(EVT_PUSH_VIEW, name, {}, Value(data).set("mediator", Ref<RecruitPage>(this))));
    restoreUiPanels();
    setTouchVisible(false);
  })->setSpeed(speed);
}

// Plays the animation of a draw, in which a gate opens. Its light is blue at best until the doors give way; only then
// it shows a better quality. A tap jumps to the last moment.
Clip* RecruitPage::createRecruitAnim(int quality, Callback<void()> onEnd) {
  constexpr int kBlue = 3, kSoundFrame = 7, kDoorsFrame = 25, kLastMoment = 52;
  if (_host) clearTabs(*_host);
  for (const char* panel : kPagePanels) child(panel)->runAction(act::fadeOut(0.4f)->tagWith(kPanelFadeTag));
  qelAudio::play("Se_Effect_Card_3");
  Clip* gate = ui::addClip(getView(), "gate_choukadonghuaxin", 9);
  RecruitLook::tintLights(gate, std::min(quality, kBlue));
  gate->addFrameCallback(kSoundFrame, [] { qelAudio::play("Se_Effect_Card_1_half"); });
  for (int frame : {kDoorsFrame, kLastMoment})
    gate->addFrameCallback(frame, [gate, quality] { RecruitLook::tintLights(gate, quality); });
  gate->addEndCallback(whileAlive([gate, onEnd] {
    gate->stop();
    gate->removeFromParent();
    onEnd();
  }));
  child("block")->addTouchEventListener([gate = WeakRef<Clip>(gate)](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded && gate && gate->getCurrentFrame() < kLastMoment) gate->playFrom(kLastMoment);
  });
  return gate;
}

void RecruitPage::clearTabs(RecruitHeroMainMediator& host) { host.playTabLeaveAnim(); }

void RecruitPage::restoreUiPanels() {
  for (const char* name : kPagePanels) {
    child(name)->stopActionByTag(kPanelFadeTag);
    child(name)->setOpacity(255);
  }
  if (_host) _host->showTabs();
}
