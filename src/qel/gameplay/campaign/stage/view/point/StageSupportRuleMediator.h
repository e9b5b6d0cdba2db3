/*
 * Fills the popup once, on entry. The title and the button come first, then the point's rule text,
 * and then either the field with one icon per helper or the sign that stands in for an empty
 * field.
 */
#pragma once

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// The popup with a point's special rule in words, and its helpers at their places. Its data is {`point`}.
class StageSupportRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    bindFrame(Strings::get("Stage_Rule_Title"));
    bindWidget<TwoLevelMainButton>("main.btn_sure",
                                   {.text = Strings::get("Common_OK"), .onClick = whileAlive([this] { close(); })});
    const auto* point = data["point"].asObject<BaseStagePoint>();
    // The frame and the button are bound by now, so a popup without a point can still be closed.
    if (!point) return;
    setText("main.txt_rule", Strings::get(point->getSpRulePanel()["desc"].text()));
    // The same test drives both nodes, so exactly one of them is visible.
    child("main.field")->setVisible(!point->getNPCData().empty());
    child("main.sign")->setVisible(point->getNPCData().empty());
    for (const Value& helper : point->getNPCData().items()) showHelper(helper);
  }

 private:
  void showHelper(const Value& helper) {
    const Value& model = ConfigReader::getDataByNameIdAndKey("StageEnemy", helper["id"].asText(), "BattleModel");
    // The helper's `pos` picks the node by name: 2 gives "main.field.place2".
    Node* place = child(StringFormat("main.field.place{}", helper["pos"].asInt()));
    const Ref<IconWidget> icon =
        IconFactory::createHeroIcon(Value::map({{"modelId", model}}), {.width = place->getWidth()});
    // A helper without an icon leaves its place empty, and the others still appear.
    if (!icon) return;
    icon->setPosition(place->getWidth() / 2, place->getHeight() / 2);
    place->addChild(icon);
  }
};
