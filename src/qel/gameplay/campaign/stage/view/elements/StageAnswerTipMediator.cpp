#include "qel/gameplay/campaign/stage/view/elements/StageAnswerTipMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/server/ServerClock.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr const char* kLetterKeys[] = {"Sect_Text20", "Sect_Text21", "Sect_Text22"};
constexpr Color kOpenChoice{245, 241, 223}, kRightChoice{138, 251, 29}, kWrongChoice{255, 69, 0};

void colourChoice(Node& panel, Color colour) {
  for (const char* label : {"Panel_choice.label", "Panel_choice.text"}) panel.child<Text>(label)->setTextColor(colour);
}

}  // namespace

void StageAnswerTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  static constexpr ButtonHandler<StageAnswerTipMediator> kBtnHandlers[] = {
      {"back_btn", &StageAnswerTipMediator::onClickBack},
  };
  mapButtonHandlers(kBtnHandlers);
  _config = data["config"];
  setText("mainpanel.question", Strings::get(_config["question"].text()));
  if (Ref<Image> head = RoleFactory::createRolePic(_config["modelId"].text(), RolePicType::kHead))
    child("mainpanel.head")->addChild(head);
  refreshAnswerView();
}

void StageAnswerTipMediator::refreshAnswerView() {
  constexpr float kOverlap = 15;
  const Node* model = child("mainpanel.panel1");
  for (size_t i = 0; i < _config["answer"].size(); ++i) {
    const Ref<Node> panel = model->clone();
    panel->setName(StringFormat("choice{}", i + 1));
    panel->setVisible(true);
    panel->setPosition(model->getPosition() - Vec2{0, static_cast<float>(i) * (model->getHeight() - kOverlap)});
    panel->setText("Panel_choice.label", Strings::get(_config["answer"][i].text()));
    panel->setText("Panel_choice.text", i < std::size(kLetterKeys) ? Strings::get(kLetterKeys[i]) : "");
    panel->addTouchEventListener(whileAlive([this, i](Node*, TouchEventType type) {
      if (type == TouchEventType::kEnded) onSelectClicked(i);
    }));
    child("mainpanel")->addChild(panel);
    _choices.push_back(panel.get());
  }
  setChoicesTouchable(true);
}

void StageAnswerTipMediator::setChoicesTouchable(bool isTouchable) {
  for (Node* choice : _choices) choice->setTouchEnabled(isTouchable);
}

void StageAnswerTipMediator::onSelectClicked(size_t index) {
  Node* panel = _choices[index];
  const bool isRight = _config["right"] == index + 1;
  runChoiceAnim(panel->child(isRight ? "true" : "false"));
  colourChoice(*panel, isRight ? kRightChoice : kWrongChoice);
  panel->child("backimg_choose")->setVisible(true);
  setChoicesTouchable(false);
  runAnswerAction(index);
  if (!isRight) createTimeScheduler(panel);
}

void StageAnswerTipMediator::runChoiceAnim(Node* mark) {
  mark->setVisible(true);
  mark->setScale(3);
  mark->runAction(act::scaleTo(0.2f, 1));
}

void StageAnswerTipMediator::runAnswerAction(size_t index) {
  setText("mainpanel.Node_answer.answer", Strings::get(_config["text"][index].text()));
  Node* answer = child("mainpanel.Node_answer");
  const Vec2 home = answer->getPosition();
  const Ref<Action> bob =
      act::sequence({act::moveTo(0.2f, home + Vec2{0, 10}), act::moveTo(0.2f, home), act::delay(3)});
  answer->runAction(act::sequence({act::delay(1), act::show(), act::repeatForever(bob)}));
}

void StageAnswerTipMediator::createTimeScheduler(Node* panel) {
  constexpr int64_t kSecondsShown = 2;
  const int64_t chosenAt = ServerClock::nowMs() / 1000;
  _resetTimer = getView()->schedule(whileAlive([=, this](float) {
                                      if (ServerClock::nowMs() / 1000 - chosenAt > kSecondsShown) clearChoice(panel);
                                    }),
                                    1);
}

void StageAnswerTipMediator::clearChoice(Node* panel) {
  getView()->unschedule(_resetTimer);
  for (Node* mark : {panel->child("false"), panel->child("backimg_choose"), child("mainpanel.Node_answer")}) {
    mark->stopAllActions();
    mark->setVisible(false);
  }
  colourChoice(*panel, kOpenChoice);
  setChoicesTouchable(true);
}
