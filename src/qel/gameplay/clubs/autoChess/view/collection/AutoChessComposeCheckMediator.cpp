#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeCheckMediator.h"

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/rules/autoChess/CardLibraryRules.h"

void AutoChessComposeCheckMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("AutoChess_Filter"));
  for (int star = 1; star <= std::ranges::max(ChessCardInfo::getAll(), {}, &ChessCardInfo::star).star; ++star)
    addChoice(static_cast<int>(CardTabType::kStar), star, Strings::get("AutoChess_Stars", {{"star", star}}));
  for (int quality = 1; quality <= CardLibraryRules::maxQuality; ++quality)
    addChoice(static_cast<int>(CardTabType::kQuality), quality,
              Strings::get(StringFormat("AutoChess_Quality_{}", quality)));
  for (const std::string_view type : kChessTypes)
    addChoice(static_cast<int>(CardTabType::kAttrType), type, getChessTypeName(type));
  for (const std::string_view sect : kChessSects)
    addChoice(static_cast<int>(CardTabType::kSect), sect, getChessSectName(sect));
  ui::onTap(*this, child("main.btn_all"), [this] { choose(0, {}); });
}

void AutoChessComposeCheckMediator::addChoice(int type, const Value& value, const std::string& text) {
  constexpr size_t kColumns = 5;
  constexpr Vec2 kStep{114, -50};
  Node* group = child(StringFormat("main.group{}", type));
  const size_t index = group->getChildren().size();
  const Ref<Node> choice = ui::copyOf(child("main.clone_choice"), "choice_" + value.asText());
  choice->setPosition(static_cast<float>(index % kColumns) * kStep.x, static_cast<float>(index / kColumns) * kStep.y);
  static_cast<Button*>(choice.get())->setTitleText(text);
  ui::onTap(*this, choice.get(), [=, this] { choose(type, value); });
  group->addChild(choice);
}

void AutoChessComposeCheckMediator::choose(int type, const Value& value) {
  close(Value::map({{"checkCondition", Value::map({{"type", type}, {"value", value}})}}));
}
