#include "qel/gameplay/heroes/growth/potential/HeroPotentialBreakPreviewMediator.h"

#include <algorithm>

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialList.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

void HeroPotentialBreakPreviewMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const std::string name = Strings::get(ConfigReader::getRecordById("HeroBase", data["heroId"])["Name"].text());
  bindFrame(name + Strings::get("HeroPotential_Preview"), bind(&HeroPotentialBreakPreviewMediator::onClickBackView));
  const HeroPotentialList list = _potentialSystem->getPotentialListOj(data["heroId"].text());
  for (const HeroPotential& potential : list.getPotentialList())
    child<ListView>("main.ListView")->pushItem(createPanel(potential));
}

void HeroPotentialBreakPreviewMediator::didFinishEnterTransition(ViewTransitionType) {
  setClickEnv(*this, "potentialPreview.showView", child("main.ListView"), [](Node*, TouchEventType) {});
  setClickEnv(*this, "potentialPreview.closeView", child("main.bg")->findDescendant("btn_close"));
  notifyWaiting(*this, "enter_potential_preview_show_view");
}

Ref<Node> HeroPotentialBreakPreviewMediator::createPanel(const HeroPotential& potential) {
  Ref<Node> panel = ui::copyOf(child("clone_panel"));
  panel->setText("top.txt_stage", potential.getStageName());
  const bool isOpen = potential.getOpenStatus() && potential.getBreaKOpenStatus();
  panel->child("locked")->setVisible(!isOpen);
  if (!isOpen) return panel;
  Node* top = panel->child("top");
  ui::putInto(top->child("icon"), IconFactory::createSkillIcon(Value::map({{"id", potential.getBreakSkill()}})), 0.65f);
  top->setText("txt_name", potential.getSkillName());
  Ref<RichText> desc = GameStyle::createRichText(potential.getSkillDesc(), 420, 18, Color::hex(0x434550));
  desc->setAnchorPoint({0, 1});
  top->child("desc")->addChild(desc);
  const float height = std::max(135.f, 70 + top->child("txt_name")->getHeight() + desc->getHeight());
  panel->setContentSize({panel->getWidth(), height});
  top->setPosition(0, height);
  return panel;
}

void HeroPotentialBreakPreviewMediator::onClickBackView() {
  qelAudio::play("Se_Click_Close_2");
  close();
}
